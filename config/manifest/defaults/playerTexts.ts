import { fieldsGroup, ORVOIFEST_FIELDS } from "../fields";
import type { ManifestField } from "../fieldTypes";
import { color, field, number, toggle } from "../makeFields";
import { upperFirst } from "../naming";
import { isTrue, transform, WHITE } from "./playerFields";

interface TextFamily {
  prefix: string;
  section: string;
  name: string;
  fonts: [android: string, ios: string];
  color: string;
  colorLabel?: string;
  size: number;
  lineHeight: number;
  iosLetterSpacing: number;
  /** Comes right after the color. */
  afterColor?: ManifestField[];
}

/** The fields of one of the player's texts, on both kinds of phones. */
export function textFamily({
  prefix,
  name,
  fonts,
  afterColor = [],
  ...text
}: TextFamily): ManifestField[] {
  const key = (part: string) => `${prefix}_${part}`;
  return [
    field(
      key("font_android"),
      ORVOIFEST_FIELDS.font_selector.android,
      `Android ${name} font`,
      fonts[0],
    ),
    field(key("font_ios"), ORVOIFEST_FIELDS.font_selector.ios, `iOS ${name} font`, fonts[1]),
    color(key("color"), text.colorLabel ?? `${upperFirst(name)} color`, text.color),
    ...afterColor,
    number(key("fontsize_android"), `Android ${name} font size`, text.size),
    number(key("fontsize_ios"), `iOS ${name} font size`, text.size),
    number(key("lineheight_android"), `Android ${name} line height`, text.lineHeight),
    number(key("lineheight_ios"), `iOS ${name} line height`, text.lineHeight),
    number(key("letterspacing_android"), `Android ${name} letter spacing`, 0),
    number(key("letterspacing_ios"), `iOS ${name} letter spacing`, text.iosLetterSpacing),
  ].map((each) => ({ ...each, section: text.section }));
}

export const inSection = (section: string, ...fields: ManifestField[]) =>
  fields.map((each) => ({ ...each, section }));

/** The docked player's texts exist only in the modal, and behind a switch of their own. */
const docked = (prefix: string, fields: ManifestField[]) =>
  fields.map((each) => ({
    ...each,
    rules: "all_conditions",
    conditional_fields: [
      isTrue("use_video_modal"),
      ...(each.key === prefix ? [] : [isTrue(prefix)]),
    ],
  }));

const CONTENT_TOOLTIP =
  "this section enables you to configure the styles of the content meta data displayed on top of the player";

export const title = () => {
  const dockedTitle = "docked_player_title";
  return fieldsGroup("Player Content Title", CONTENT_TOOLTIP, [
    ...inSection("title", toggle("title", "Title", true)),
    ...textFamily({
      prefix: "title",
      section: "title",
      name: "title",
      fonts: ["Roboto-Bold", "SFProText-Semibold"],
      color: WHITE,
      size: 16,
      lineHeight: 20,
      iosLetterSpacing: -0.4,
    }),
    ...inSection(
      "title",
      number("title_margin_bottom", "Title margin bottom", 2),
      transform("title_text_transform", "Title text transform"),
    ),
    ...docked(dockedTitle, [
      ...inSection("Docked Player Title", toggle(dockedTitle, "Docked player title", true)),
      ...textFamily({
        prefix: dockedTitle,
        section: "Docked Player Title",
        name: "Docked player content title",
        fonts: ["Roboto-Bold", "SFProText-Semibold"],
        color: WHITE,
        size: 15,
        lineHeight: 18,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(
        "Docked Player Title",
        number(`${dockedTitle}_margin_bottom`, "Docked player title margin bottom", 0),
        number(`${dockedTitle}_number_of_lines`, "Docked player title number of lines", 1, {
          label_tooltip: "At most 2, when the subtitle is off",
        }),
        transform(`${dockedTitle}_text_transform`, "Docked player title text transform"),
      ),
    ]),
  ]);
};

export const subtitle = () => {
  const dockedSubtitle = "docked_player_subtitle";
  return fieldsGroup("Player Content Subtitle", CONTENT_TOOLTIP, [
    ...inSection("subtitle", toggle("subtitle", "Subtitle", true)),
    ...textFamily({
      prefix: "subtitle",
      section: "subtitle",
      name: "subtitle",
      fonts: ["Roboto-Regular", "SFProText-Regular"],
      color: WHITE,
      size: 13,
      lineHeight: 18,
      iosLetterSpacing: -0.2,
    }),
    ...inSection("subtitle", transform("subtitle_text_transform", "Subtitle text transform")),
    ...docked(dockedSubtitle, [
      ...inSection(
        "Docked Player Subtitle",
        toggle(dockedSubtitle, "Docked player subtitle", true),
      ),
      ...textFamily({
        prefix: dockedSubtitle,
        section: "Docked Player Subtitle",
        name: "Docked player content subtitle",
        fonts: ["Roboto-Regular", "SFProText-Regular"],
        color: "rgba(255, 255, 255, 0.8)",
        size: 13,
        lineHeight: 16,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(
        "Docked Player Subtitle",
        transform(`${dockedSubtitle}_text_transform`, "Docked player subtitle text transform"),
      ),
    ]),
  ]);
};

export const extraInfo = () =>
  fieldsGroup(
    "Player extra info text",
    CONTENT_TOOLTIP,
    textFamily({
      prefix: "extra_info_text",
      section: "extra_info_text",
      name: "extra info text",
      fonts: ["Roboto-Regular", "SFProText-Regular"],
      color: WHITE,
      size: 13,
      lineHeight: 15,
      iosLetterSpacing: -0.2,
    }),
  );
