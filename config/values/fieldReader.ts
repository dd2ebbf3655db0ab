import type { ManifestField } from "../manifest/fieldTypes";
import { applyTransform, asColour } from "./transforms";

type Read = (value: unknown) => unknown;

const SWITCH_NUMBERS = new Map<unknown, boolean>([
  [1, true],
  ["1", true],
  [0, false],
  ["0", false],
]);

/** Places and distances may lie below 0, sizes may not. */
const MAY_BE_NEGATIVE = /margin|spacing|offset|position|point|gutter/;
/** Texts and cells without a size cannot be seen, and Android ends the app over such a text. */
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

function colourReader({ type }: ManifestField): Read {
  const read = applyTransform(type);
  return (value) => (value === "" || asColour(value) ? read(value) : null);
}

/** A choice, or a name of the feed's, is no number; other texts may be stored as one. */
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
  // A switch may be stored as a number, and a reader would take "0" for on.
  ["switch", () => (value) => SWITCH_NUMBERS.get(value) ?? readSwitch(value)],
  ["select", textReader],
  ["text_input", textReader],
]);

/** Reads what is configured for a field; what the field cannot mean counts as not set. */
export const fieldReader = (field: ManifestField): Read =>
  READERS.get(field.type)?.(field) ?? applyTransform(field.type);

const NEEDED = ["number_input", "color_picker", "color_picker_rgba", "select"];

/** Sizes, colours, choices and the entry's picture: without them a cell or a menu cannot be seen. */
export const isNeeded = ({ key, type }: ManifestField): boolean =>
  NEEDED.includes(type) || key.endsWith("image_key");
