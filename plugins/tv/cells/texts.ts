import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";
import { getDurationInMinutes, getKeyForLabel } from "@sunvale/rendering/cells/cellUtils";
import { compact, progressBar, text, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { mapSelfAlignment, spacing } from "./placement";

type Style = Record<string, unknown>;

/** An element that the row of buttons can be placed by. */
export type NamedSpec = CellElementSpec & { name?: string };

export const ON_TOP_OF_IMAGE = "on_top_of_image";
export const BOTTOM_OF_CELL = "bottom_of_cell";

/** The progress bar, at the one position that the configuration names. */
export function ProgressBar(
  values: Pick<CellValues, "value">,
  currentPosition: string,
): CellElementSpec | null {
  const value = (name: string) => values.value(`progress_bar_${name}`);
  if (!value("switch") || value("position") !== currentPosition) return null;
  const size = (name: string) => toNumberWithDefaultZero(value(name));
  const placement =
    currentPosition === ON_TOP_OF_IMAGE
      ? {
          position: "absolute",
          right: size("margin_right"),
          bottom: size("margin_bottom"),
          left: size("margin_left"),
        }
      : spacing(values, "margin", "progress_bar", toNumberWithDefaultZero);
  return progressBar(
    {
      height: "100%",
      backgroundColor: value("progress_bar_color"),
      borderRadius: value("progress_bar_corner_radius"),
    },
    {
      data: [{ propName: "item", func: (entry) => entry }],
      props: {
        hideUnwatched: value("hide_unwatched"),
        containerStyles: {
          backgroundColor: value("total_bar_color"),
          borderRadius: value("total_bar_corner_radius"),
          height: size("height"),
          ...placement,
        },
      },
    },
  );
}

const fontStyle = ({ platformValue }: CellValues, prefix: string): Style => ({
  lineHeight: platformValue(`${prefix}_line_height`) || undefined,
  letterSpacing: platformValue(`${prefix}_letter_spacing`) || undefined,
  fontSize: platformValue(`${prefix}_font_size`) || undefined,
  fontFamily: platformValue(`${prefix}_font_family`) || undefined,
});

interface LabelOptions {
  color: unknown;
  backgroundColor: unknown;
  maxWidth: number | string;
  borderRadius: unknown;
  alignmentFallback?: "center" | "flex-start";
  /** What a cell adds to or replaces in its labels' look. */
  extra?: Style;
}

/** One line of text of the entry, or nothing while it is switched off. */
export function textLabel(
  values: CellValues,
  name: string,
  { color, backgroundColor, maxWidth, borderRadius, alignmentFallback, extra }: LabelOptions,
): NamedSpec | null {
  const value = (suffix: string) => values.value(`${name}_${suffix}`);
  if (!value("switch")) return null;
  const path = getKeyForLabel(value("data_key"), value("custom_data_key")).filter(Boolean);
  const label = text(
    {
      textAlign: value("text_alignment"),
      alignSelf: mapSelfAlignment(value("text_alignment"), alignmentFallback),
      backgroundColor,
      color,
      ...fontStyle(values, name),
      ...spacing(values, "margin", name),
      ...spacing(values, "padding", name),
      borderRadius,
      overflow: "hidden",
      maxWidth,
      ...extra,
    },
    {
      data: [
        {
          propName: "label",
          func: (entry) =>
            path.length > 0 ? path.reduce<unknown>(moduleMember, entry) : undefined,
          args: path,
        },
      ],
      props: { numberOfLines: value("number_of_lines"), transformText: value("text_transform") },
    },
  );
  return Object.assign(label, { name });
}

/** A label between the progress bars that may stand above and below it. */
export function labelGroup(
  values: CellValues,
  name: string,
  label: CellElementSpec | null,
): NamedSpec | null {
  const elements = compact([
    ProgressBar(values, `above_${name}`),
    label,
    ProgressBar(values, `below_${name}`),
  ]);
  if (elements.length === 0) return null;
  return Object.assign(view({ flexDirection: "column" }, ...elements), { name });
}

/** How long the entry runs, in the corner of its image. */
export function runtimeLabel(
  values: CellValues,
  borderRadius: unknown,
  extra?: Style,
): CellElementSpec | null {
  const value = (suffix: string) => values.value(`runtime_label_${suffix}`);
  if (!value("enable")) return null;
  return view(
    {
      position: "absolute",
      bottom: 0,
      right: 0,
      borderRadius,
      marginBottom: value("margin_bottom"),
      marginRight: value("margin_right"),
      ...spacing(values, "padding", "runtime_label"),
      backgroundColor: value("background_color"),
    },
    text(
      { ...fontStyle(values, "runtime_label"), color: value("font_color"), ...extra },
      {
        data: [
          {
            propName: "label",
            func: (entry) => getDurationInMinutes(entry.extensions?.duration),
            args: ["extensions", "duration"],
          },
        ],
        props: { numberOfLines: values.value("text_label_1_number_of_lines") ?? undefined },
      },
    ),
  );
}
