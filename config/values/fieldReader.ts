import { processColor } from "react-native";
import type { ManifestField } from "../manifest/fieldTypes";
import { applyTransform } from "./transforms";

type Read = (value: unknown) => unknown;

const SWITCH_NUMBERS = new Map<unknown, boolean>([
  [1, true],
  ["1", true],
  [0, false],
  ["0", false],
]);

/** Places and distances may lie below 0, sizes may not. */
const MAY_BE_NEGATIVE = /margin|spacing|offset|position|point|gutter/;
/** A text without a size cannot be seen, and Android ends the app over it. */
const IS_TEXT_SIZE = /font_?size|line_?height/;

function numberReader({ key }: ManifestField): Read {
  const least = MAY_BE_NEGATIVE.test(key) ? Number.NEGATIVE_INFINITY : 0;
  const needsSize = IS_TEXT_SIZE.test(key);
  return (value) => {
    if (value === "" || (typeof value !== "string" && typeof value !== "number")) return null;
    const number = Number(value);
    return number > 0 || (number >= least && !needsSize) ? number : null;
  };
}

function colourReader({ type }: ManifestField): Read {
  const read = applyTransform(type);
  const isColour = (value: unknown) =>
    typeof value === "string" && (value === "" || processColor(value) !== undefined);
  return (value) => (isColour(value) ? read(value) : null);
}

const readSwitch = applyTransform("switch");
const readText: Read = (value) => (typeof value === "object" ? null : value);

const READERS = new Map<string, (field: ManifestField) => Read>([
  ["number_input", numberReader],
  ["color_picker", colourReader],
  ["color_picker_rgba", colourReader],
  // A switch may be stored as a number, and a reader would take "0" for on.
  ["switch", () => (value) => SWITCH_NUMBERS.get(value) ?? readSwitch(value)],
  ["select", () => readText],
  ["text_input", () => readText],
]);

/** Reads what is configured for a field; what the field cannot mean counts as not set. */
export const fieldReader = (field: ManifestField): Read =>
  READERS.get(field.type)?.(field) ?? applyTransform(field.type);

const NEEDED = ["number_input", "color_picker", "color_picker_rgba", "select"];

/** Sizes, colours, choices and the entry's picture: without them a cell or a menu cannot be seen. */
export const isNeeded = ({ key, type }: ManifestField): boolean =>
  NEEDED.includes(type) || key.endsWith("image_key");
