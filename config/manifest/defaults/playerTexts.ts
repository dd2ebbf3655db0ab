/*
 * Builds the groups for the texts shown over the player. textFamily turns one description of a
 * text into font, color and size fields for Android and iOS, and the title and subtitle groups add
 * switches and text transforms around it. Their docked variants also pass through docked, which
 * sets conditions on each field. Keys are composed from the prefix, so changing it renames the
 * whole family.
 */
import { fieldsGroup, ORVOIFEST_FIELDS } from "../fields";
import type { ManifestField } from "../fieldTypes";
import { color, field, number, toggle } from "../makeFields";
import { upperFirst } from "../naming";
import { help, isTrue, transform, WHITE } from "./playerFields";

interface TextFamily {
  prefix: string;
  section: string;
  name: string;
  /**
   * Read by position: Android first, then iOS.
   */
  fonts: [android: string, ios: string];
  color?: string;
  /**
   * Replaces the label made from name, which for the name title would be "Title color".
   */
  colorLabel?: string;
  size: number;
  lineHeight: number;
  /**
   * Android has no counterpart because textFamily passes 0 for its letter spacing.
   */
  iosLetterSpacing: number;
  /** The fields that follow the color. */
  afterColor?: ManifestField[];
}

const BOLD: TextFamily["fonts"] = ["Roboto-Bold", "SFProText-Semibold"];
const REGULAR: TextFamily["fonts"] = ["Roboto-Regular", "SFProText-Regular"];

/**
 * Copies each field and sets section after the spread, so a section already on the field is
 * replaced.
 */
export const inSection = (section: string, ...fields: ManifestField[]) =>
  fields.map((each) => ({ ...each, section }));

/** The fields of one of the player's texts, on both kinds of phones. */
export function textFamily({ prefix, name, fonts, ...text }: TextFamily): ManifestField[] {
  // Lower case suits the middle of a tooltip, as in "Select the font color of the docked player
  // content title".
  const element = name.toLowerCase();
  const select = (what: string) => help(`Select the ${what} of the ${element}`);
  const font = (os: "android" | "ios", label: string, family: string) =>
    field(
      `${prefix}_font_${os}`,
      ORVOIFEST_FIELDS.font_selector[os],
      `${label} ${name} font`,
      family,
      select(`${label} font`),
    );
  // Without ios, the Android value serves both systems, as for font size and line height. In the
  // key, replace drops the first space only: "font size" with prefix title gives
  // title_fontsize_android, but a text of three words would keep its second space.
  const sizes = (what: string, android: number, ios = android) => {
    const key = `${prefix}_${what.replace(" ", "")}`;
    return [
      number(`${key}_android`, `Android ${name} ${what}`, android, select(`Android ${what}`)),
      number(`${key}_ios`, `iOS ${name} ${what}`, ios, select(`iOS ${what}`)),
    ];
  };
  return inSection(
    text.section,
    font("android", "Android", fonts[0]),
    font("ios", "iOS", fonts[1]),
    color(
      `${prefix}_color`,
      text.colorLabel ?? `${upperFirst(name)} color`,
      text.color ?? WHITE,
      select("font color"),
    ),
    ...(text.afterColor ?? []),
    ...sizes("font size", text.size),
    ...sizes("line height", text.lineHeight),
    ...sizes("letter spacing", 0, text.iosLetterSpacing),
  );
}

/** The docked player's texts exist only for the video modal, and each has a switch of its own. */
const docked = (prefix: string, fields: ManifestField[]) =>
  fields.map((each) => ({
    ...each,
    rules: "all_conditions",
    conditional_fields: [
      isTrue("use_video_modal"),
      ...(each.key === prefix ? [] : [isTrue(prefix)]),
    ],
  }));

const shows = (what: string) => help(`Shows the ${what}`);

const CONTENT_TOOLTIP =
  "this section enables you to configure the styles of the content meta data displayed on top of the player";

export const title = () => {
  // Also the key of the switch, and docked relies on that: the field whose key equals prefix
  // depends on use_video_modal alone, the others on styles/docked_player_title too. With another
  // key, the switch would get a condition on that path as well.
  const prefix = "docked_player_title";
  const section = "Docked Player Title";
  const name = "Docked player content title";
  return fieldsGroup("Player Content Title", CONTENT_TOOLTIP, [
    ...inSection("title", toggle("title", "Player content title", true, shows("title"))),
    ...textFamily({
      prefix: "title",
      section: "title",
      name: "title",
      fonts: BOLD,
      size: 16,
      lineHeight: 20,
      iosLetterSpacing: -0.4,
    }),
    ...inSection(
      "title",
      number("title_margin_bottom", "Title margin bottom", 2, help("The space below the title")),
      transform("title_text_transform", "Title Text Transform"),
    ),
    ...docked(prefix, [
      ...inSection(section, toggle(prefix, name, true, shows("docked player's title"))),
      ...textFamily({
        prefix,
        section,
        name,
        fonts: BOLD,
        size: 15,
        lineHeight: 18,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(
        section,
        number(`${prefix}_margin_bottom`, `${name} margin bottom`, 0),
        number(
          `${prefix}_number_of_lines`,
          `${name} number of lines`,
          1,
          help(
            "Select the number of lines for the docked player's title (maximum of 2 if subtitle is turned off)",
          ),
        ),
        transform(`${prefix}_text_transform`, `${name} Text Transform`),
      ),
    ]),
  ]);
};

export const subtitle = () => {
  // Serves as key prefix and as the switch's key, as in title. This docked text starts at alpha
  // 0.8 instead of full white, and has no margin or line count.
  const prefix = "docked_player_subtitle";
  const section = "Docked Player Subtitle";
  const name = "Docked player content subtitle";
  return fieldsGroup("Player Content Subtitle", CONTENT_TOOLTIP, [
    ...inSection(
      "subtitle",
      toggle("subtitle", "Player content subtitle", true, shows("subtitle")),
    ),
    ...textFamily({
      prefix: "subtitle",
      section: "subtitle",
      name: "subtitle",
      fonts: REGULAR,
      size: 13,
      lineHeight: 18,
      iosLetterSpacing: -0.2,
    }),
    ...inSection("subtitle", transform("subtitle_text_transform", "Subtitle Text Transform")),
    ...docked(prefix, [
      ...inSection(section, toggle(prefix, name, true, shows("docked player's subtitle"))),
      ...textFamily({
        prefix,
        section,
        name,
        fonts: REGULAR,
        color: "rgba(255, 255, 255, 0.8)",
        size: 13,
        lineHeight: 16,
        iosLetterSpacing: -0.2,
      }),
      ...inSection(section, transform(`${prefix}_text_transform`, `${name} Text Transform`)),
    ]),
  ]);
};

/**
 * Has no switch, and none of its fields depends on another one.
 */
export const extraInfo = () =>
  fieldsGroup(
    "Player extra info text",
    CONTENT_TOOLTIP,
    textFamily({
      prefix: "extra_info_text",
      section: "extra_info_text",
      name: "extra info text",
      fonts: REGULAR,
      size: 13,
      lineHeight: 15,
      iosLetterSpacing: -0.2,
    }),
  );
