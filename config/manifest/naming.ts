/** "TV Buttons Container" is the key "tv_buttons_container". */
export const toSnakeCase = (text: string): string => text.trim().toLowerCase().replace(/\s/g, "_");

/** "custom badge 1 focused" is the property "customBadge1Focused" of a record of defaults. */
export const toCamelCase = (text: string): string =>
  toSnakeCase(text)
    .split("_")
    .filter(Boolean)
    .map((word, index) => (index > 0 ? upperFirst(word) : word))
    .join("");

const BRANDS = ["iOS", "Android", "LG", "tvOS", "Samsung", "Roku", "Amazon"];

export const upperFirst = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** The key "screen_margin_top" is labelled "Screen Margin Top". */
export const toLabel = (key: string) => key.split("_").map(upperFirst).join(" ");

/** Starts each word of a label with a capital, except for brand names. */
export function capitalize<Text extends string | null | undefined>(text: Text): Text | string {
  if (!text) return text;
  return text
    .split(" ")
    .map((word) => (BRANDS.includes(word) ? word : upperFirst(word)))
    .join(" ");
}

export const toSentence = (text: string): string => upperFirst(text.toLowerCase());

export const isDefined = <Value>(value: Value | undefined): value is Value => value !== undefined;

export const compact = <Value>(list: readonly (Value | null | undefined)[]): Value[] =>
  list.filter((value): value is Value => value !== null && value !== undefined);
