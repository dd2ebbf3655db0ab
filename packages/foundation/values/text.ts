/** The value if it is a text with content, else undefined: configuration and entries may hold any value. */
export const asText = (value: unknown): string | undefined =>
  typeof value === "string" && value ? value : undefined;

export const capitalize = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

const splitWords = (text: string): string[] =>
  text
    .replace(/([a-z\d])([A-Z])/g, "$1 $2")
    .replace(/([A-Z])([A-Z][a-z])/g, "$1 $2")
    .split(/[\s_-]+/)
    .filter(Boolean);

/** As in "menu_item" to "menuItem". */
export const toCamelCase = (text: string): string =>
  splitWords(text)
    .map((word) => word.toLowerCase())
    .map((word, index) => (index > 0 ? capitalize(word) : word))
    .join("");

/** As in "grid-kf" to "GridKf". */
export const toPascalCase = (text: string): string => capitalize(toCamelCase(text));

/** As in " Login Button" to "login_button". */
export const toSnakeCase = (text: string): string => text.trim().toLowerCase().replace(/\s/g, "_");

export const objectToReadableString = (record: object, separator = "\r\n"): string =>
  Object.entries(record)
    .map(([key, value]) => `${key}: ${value}`)
    .join(separator);
