import { processColor } from "react-native";
import { upperFirst } from "../manifest/naming";

/** Configuration says "not set" in many ways; 0, false and a blank are values. */
export function isEmptyOrNil(value: unknown): value is null | undefined | "" {
  if (value === null || value === undefined || value === "" || Number.isNaN(value)) return true;
  if (Array.isArray(value)) return value.length === 0;
  return typeof value === "object" && Object.keys(value).length === 0;
}

export const ifEmptyUseFallback = <Value, Fallback>(value: Value, fallback: Fallback) =>
  isEmptyOrNil(value) ? fallback : value;

function capitalizeWords(text: string): string {
  const words = text.trim().split(" ");
  return words.length > 1 ? words.map(upperFirst).join(" ") : upperFirst(text);
}

const TRANSFORMS = new Map<unknown, (text: string) => string>([
  ["uppercase", (text) => text.toUpperCase()],
  ["lowercase", (text) => text.toLowerCase()],
  ["capitalize", capitalizeWords],
]);

/** Applies a label's text transform; an unknown transform leaves the text as it is. */
export function textTransform<Text>(transform: unknown, text: Text): Text | string {
  if (typeof text !== "string") return text;
  return TRANSFORMS.get(transform)?.(text) ?? text;
}

const ALPHA_FIRST = /^#([\da-f]{2})([\da-f]{6})$/i;

/** Colours may be written with their alpha first, as in "#80FF0000"; other forms stay as they are. */
export const transformColorCode = <Colour extends string | null | undefined>(
  colour: Colour,
): Colour | string => (colour ? colour.replace(ALPHA_FIRST, "#$2$1") : colour);

/** Most colours have this form, and testing it is faster than asking the toolkit. */
const HEXADECIMAL = /^#(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i;

/** The value itself if the toolkit can draw it as a colour, else undefined. */
export const asColour = (value: unknown): string | undefined =>
  typeof value === "string" &&
  (HEXADECIMAL.test(value) || (value !== "" && processColor(value) !== undefined))
    ? value
    : undefined;

/** A configured colour in the form that the toolkit draws, or undefined for anything else. */
export const colourOf = (value: unknown): string | undefined => transformColorCode(asColour(value));

const toSwitch = (value: unknown) => {
  if (value === "true") return true;
  return value === "false" ? false : value;
};

const FIELD_TYPES = new Map<string, (value: unknown) => unknown>([
  ["switch", toSwitch],
  ["checkbox", (value) => value === true || value === 1 || value === "1"],
  ["number_input", (value) => (value === null || value === "" ? null : Number(value))],
  ["color_picker", (value) => (typeof value === "string" ? transformColorCode(value) : value)],
]);

/** Converts a value to its field's type: the layout tool writes numbers and switches as texts. */
export const applyTransform =
  (fieldType: string) =>
  (value: unknown): unknown => {
    const transform = FIELD_TYPES.get(fieldType);
    return transform ? transform(value) : value;
  };
