import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number } from "@sunvale/config/manifest/makeFields";
import { toLabel, upperFirst } from "@sunvale/config/manifest/naming";
import { edges, openGroup } from "../../../cells/fields";

export const NONE = "rgba(0, 0, 0, 0)";
export const WHITE = "rgba(239, 239, 239, 1)";
export const SOFT_WHITE = "rgba(239, 239, 239, 0.65)";

export const PLATFORMS = ["android", "tvos", "samsung", "lg"] as const;

const RADIUS_TOOLTIP = { label_tooltip: "Please provide a number of pixels or % value" };

/** A radius in points or in percent of the size. */
export const radius = (key: string, label: string, value: number) =>
  field(key, "text_input", label, value, RADIUS_TOOLTIP);

/** The margins or paddings of the cell itself, whose labels the layout tool capitalises. */
export const cellEdges = (name: "Margin" | "Padding") =>
  edges("cell", name).map((each) => ({ ...each, label: toLabel(each.key.replace("cell_", "")) }));

/** The fields of the cell as a whole. The layout tool's format has a tooltip here, though it is empty. */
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

/** One colour for each state that is drawn: four for cells that show when they are selected, two for others. */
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

/** The fields of a line above and one below, with a colour for each state. */
export const indicators = (element: Element, looks: 2 | 4): ManifestField[] =>
  ["top", "bottom"].flatMap((side) => [
    ...lookColors(element, looks, `indicator_${side}_color`, `Indicator ${upperFirst(side)} Color`),
    number(`${element}_indicator_${side}_size`, `Indicator ${upperFirst(side)} Size`, 0),
  ]);
