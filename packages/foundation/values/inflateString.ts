import { encodeForUrl, encodeOnce } from "./encodeForUrl";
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

/** Search texts are encoded already. Some services also encode the search words of their entries. */
function fillIn(name: string, value: unknown): string {
  if (!name.includes("search")) return encodeValue(value);
  return /^\s*(entry|screen)\./.test(name) ? encodeValue(value, encodeOnce) : escapeText(value);
}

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
  return marked.replace(/\{\{([^}]+)\}\}/g, (_placeholder, name: string) =>
    fillIn(name, valueAt(data, name.trim())),
  );
}

/** An entry may have the id 0. */
const encodeValue = (value: unknown, encode = encodeForUrl) =>
  value || value === 0 ? encode(String(value)) : "";

const escapeText = (value: unknown) =>
  String(value ?? "").replace(/[&<>"'`=]/g, (character) => ESCAPES[character] ?? character);
