const PAIRS_AND_HALVES = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;

/** A shortened text may end in half an emoji, for which the platform's own function throws. */
export const encodeForUrl = (text: string): string =>
  encodeURIComponent(
    text.replace(PAIRS_AND_HALVES, (found) => (found.length === 2 ? found : "\ufffd")),
  );

/** Every encoding escapes these, so a text that holds one only looks encoded: "50%20 & more". */
const NEVER_IN_ENCODED = /[\s"#&<=>`]/;

/**
 * Encodes a text for a URL unless it is encoded already. Apostrophes are allowed in addresses, but not in the template
 * that receives the text.
 */
export const encodeOnce = (text: string) =>
  (isEncoded(text) ? text : encodeForUrl(text)).replaceAll("'", "%27");

function isEncoded(text: string): boolean {
  try {
    return !NEVER_IN_ENCODED.test(text) && decodeURIComponent(text) !== text;
  } catch {
    return false;
  }
}
