import type { ManifestField } from "../manifest/fieldTypes";
import { applyTransform, asColour } from "./transforms";

type Read = (value: unknown) => unknown;

const SWITCH_NUMBERS = new Map<unknown, boolean>([
  [1, true],
  ["1", true],
  [0, false],
  ["0", false],
]);

/** Positions and distances may be negative, sizes may not. */
const MAY_BE_NEGATIVE = /margin|spacing|offset|position|point|gutter/;
/** Texts and cells of size 0 are invisible, and Android closes the app when it draws such a text. */
const NEEDS_SIZE = /font_?size|line_?height|cell_width/;

function numberReader({ key }: ManifestField): Read {
  const least = MAY_BE_NEGATIVE.test(key) ? Number.NEGATIVE_INFINITY : 0;
  const needsSize = NEEDS_SIZE.test(key);
  return (value) => {
    if (value === "" || (typeof value !== "string" && typeof value !== "number")) return null;
    const number = Number(value);
    return number > 0 || (number >= least && !needsSize) ? number : null;
  };
}

/** Cells may take a colour from their entry, as in "extensions.brand-color". */
const isEntryPath = (value: unknown) =>
  typeof value === "string" && /^[\w-]+(\.[\w-]+)+$/.test(value);

/** Stands between the path of a colour in the entry and the colour for entries that have none there. */
export const ELSE = " ?? ";

function colourReader({ type, initial_value }: ManifestField): Read {
  const read = applyTransform(type);
  return (value) => {
    if (isEntryPath(value)) return initial_value ? `${value}${ELSE}${read(initial_value)}` : value;
    return value === "" || asColour(value) ? read(value) : null;
  };
}

/** Choices and names of a feed's properties must be texts; other texts may be stored as numbers. */
function textReader(field: ManifestField): Read {
  const isName = isNeeded(field) && typeof field.initial_value === "string";
  return (value) =>
    typeof value === "string" || (typeof value !== "object" && !isName) ? value : null;
}

const readSwitch = applyTransform("switch");

const READERS = new Map<string, (field: ManifestField) => Read>([
  ["number_input", numberReader],
  ["color_picker", colourReader],
  ["color_picker_rgba", colourReader],
  // A switch may be stored as a number, and code that reads it would take "0" for on.
  ["switch", () => (value) => SWITCH_NUMBERS.get(value) ?? readSwitch(value)],
  ["select", textReader],
  ["text_input", textReader],
]);

/** Reads a configured value by its field's type; a value that does not fit the type counts as not set. */
export const fieldReader = (field: ManifestField): Read =>
  READERS.get(field.type)?.(field) ?? applyTransform(field.type);

const NEEDED = ["number_input", "color_picker", "color_picker_rgba", "select", "switch"];

/** Sizes, colours, choices, switches and the entry's picture: without them a cell, a menu or a part of it is invisible. */
export const isNeeded = ({ key, type }: ManifestField): boolean =>
  NEEDED.includes(type) || key.endsWith("image_key");
