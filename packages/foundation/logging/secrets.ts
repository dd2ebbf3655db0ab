export const MASK = "***";

const SECRET_PARTS =
  /token|authorization|passw|secret|userid|username|email|jwt|cookie|apikey|devicecode|usercode|uricomplete|credential|signature|hmac|sessionid/;
const SECRET_NAMES = new Set(["auth", "ctx", "pin", "pincode", "policy", "pwd", "sig", "sub"]);

/** Whether a value with this name allows a sign-in, or identifies the viewer. */
export function isSecretName(name: string): boolean {
  const plain = name.toLowerCase().replace(/[^a-z0-9]/g, "");
  return SECRET_NAMES.has(plain) || SECRET_PARTS.test(plain);
}

/** Whether a value reveals anything. Flags and empty values only show whether there is a secret. */
export const isTelling = (value: unknown): boolean =>
  value !== null && value !== undefined && value !== "" && typeof value !== "boolean";

/** Masks the secrets in a text: in addresses, form bodies, headers and pieces of JSON. */
export const redactText = (text: string): string =>
  MASKINGS.reduce((masked, mask) => mask(masked), text);

/** Each step reads the text only once, part by part, so that the time grows no faster than the text's length. */
const MASKINGS: readonly ((text: string) => string)[] = [
  // Encoded texts, such as an address within an address
  (text) =>
    text.replace(/[^\s&=?#"'<>]+/g, (run) => (run.includes("%") ? redactEncoded(run) : run)),
  // https://user:password@host
  (text) => text.replace(/\/\/[^/\s?#"'@]+@/g, `//${MASK}@`),
  (text) => text.replace(/\b(bearer|basic)\s+[\w.~+/-]+=*/gi, `$1 ${MASK}`),
  // Signed tokens, whatever their name
  (text) => text.replace(/\beyJ[\w-]+\.[\w-]+(\.[\w-]*)*/g, MASK),
  // Signatures within a value, as in "hdnts=exp=5~hmac=ab"
  (text) => text.replace(/(hmac=)[^\s&~"'<>]+/gi, `$1${MASK}`),
  // "name": value, also cut off, and also escaped as a text within JSON
  (text) =>
    text.replace(
      /(\\*")([^"\\]+)\1(\s*:\s*)(\1(?:(?!\1)(?:\\[\s\S]|[^\\]))*(?:\1|\\*$)|[^\s,}\]"\\]+)/g,
      (pair, quote, name, colon, value) =>
        isSecretName(name) && !/^(true|false|null)$/.test(value)
          ? `${quote}${name}${quote}${colon}${quote}${MASK}${quote}`
          : pair,
    ),
  // name=value
  (text) =>
    text.replace(/([^\s?&;#="'<>{}(),]+)(=[^\s&"'<>]+)?/g, (pair, name, value) =>
      value && (isSecretName(name) || isSignInCode(name, value)) ? `${name}=${MASK}` : pair,
    ),
  // name: value, where the value reads like one and not like the rest of a sentence
  (text) =>
    text.replace(
      /([\w.-]+)(?:(\s*:\s*)('[^']*'|(?=[^\s,;]*\d)[^\s,;"{[]{4,}))?/g,
      (pair, name, colon) => (colon && isSecretName(name) ? `${name}${colon}${MASK}` : pair),
    ),
];

/**
 * After a sign-in on a web page, the address holds a code that can be exchanged for a token. Error codes are shorter.
 */
const isSignInCode = (name: string, value: string) => name === "code" && value.length > 16;

function redactEncoded(text: string): string {
  try {
    const decoded = decodeURIComponent(text);
    const redacted = decoded === text ? decoded : redactText(decoded);
    return redacted === decoded ? text : encodeURIComponent(redacted);
  } catch {
    return text;
  }
}
