import { encodeForUrl } from "./encodeForUrl";
import { valueAt } from "./path";

interface Template {
  string?: string | null;
  /** The marks that the template has around placeholders, each as a regular expression. */
  separators?: { start: string; end: string };
  data?: object | null;
}

const ESCAPES: Record<string, string> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#x27;",
  "`": "&#x60;",
  "=": "&#x3D;",
};

/** Search texts are encoded already; properties of an entry or a screen that are named after a search are not. */
const isSearchText = (name: string) =>
  name.includes("search") && !/^\s*(entry|screen)\./.test(name);

/**
 * Replaces the placeholders of a template, such as "{{entry.id}}", by the data's values at their paths. Values are
 * encoded for a URL, except search texts.
 */
export function inflateString({ string, separators, data }: Template): string | null {
  if (!data) return null;
  const template = string ?? "";
  const marked = separators
    ? template
        .replace(new RegExp(separators.end, "g"), "}}")
        .replace(new RegExp(separators.start, "g"), "{{")
    : template;
  return marked.replace(/\{\{([^}]+)\}\}/g, (_placeholder, name: string) => {
    const value = valueAt(data, name.trim());
    return isSearchText(name) ? escapeText(value) : encodeValue(value);
  });
}

/** An entry may have the id 0. */
const encodeValue = (value: unknown) => (value || value === 0 ? encodeForUrl(String(value)) : "");

const escapeText = (value: unknown) =>
  String(value ?? "").replace(/[&<>"'`=]/g, (character) => ESCAPES[character] ?? character);
