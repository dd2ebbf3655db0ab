import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField, ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number } from "@sunvale/config/manifest/makeFields";
import { upperFirst } from "@sunvale/config/manifest/naming";

export const NONE = "rgba(0, 0, 0, 0)";
export const WHITE = "rgba(239, 239, 239, 1)";
export const SOFT_WHITE = "rgba(239, 239, 239, 0.65)";

const SIDES = ["top", "right", "bottom", "left"];
export const PLATFORMS = ["android", "tvos", "samsung", "lg"] as const;

const RADIUS_TOOLTIP = { label_tooltip: "Please provide a number of pixels or % value" };

/** A radius that may also be a share of the size. */
export const radius = (key: string, label: string, value: number) =>
  field(key, "text_input", label, value, RADIUS_TOOLTIP);

export const edges = (prefix: string, name: "Margin" | "Padding", values: number[] = []) =>
  SIDES.map((side, index) =>
    number(
      `${prefix}_${name.toLowerCase()}_${side}`,
      `${name} ${prefix === "cell" ? upperFirst(side) : side}`,
      values[index] ?? 0,
    ),
  );

export const openGroup = (label: string, fields: ManifestField[]): ManifestFieldGroup =>
  fieldsGroup(label, "", fields, false);

/** How a cell looks as a whole; the tool's forms name a tooltip here, though it is empty. */
export const cellGroup = (fields: ManifestField[]) =>
  openGroup(
    "Cell",
    fields.map((each) => ({ ...each, tooltip: "" })),
  );

const LOOKS = [
  ["", ""],
  ["focused_", "Focused "],
  ["selected_", "Selected "],
  ["focused_selected_", "Focused Selected "],
] as const;

type Element = "cell" | "image";

/** One colour for each look: a cell that shows when it is selected has four, any other two. */
export const lookColors = (
  element: Element,
  looks: 2 | 4,
  name: string,
  label: string,
  prefix = "",
): ManifestField[] =>
  LOOKS.slice(0, looks).map(([look, word]) =>
    color(`${element}_${look}${name}`, `${prefix}${word}${label}`, NONE),
  );

/** A line above and one below, in the colour of the look. */
export const indicators = (element: Element, looks: 2 | 4): ManifestField[] =>
  ["top", "bottom"].flatMap((side) => [
    ...lookColors(element, looks, `indicator_${side}_color`, `Indicator ${upperFirst(side)} Color`),
    number(`${element}_indicator_${side}_size`, `Indicator ${upperFirst(side)} Size`, 0),
  ]);
