const PAIRS_AND_HALVES = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;

/** A shortened text may end in half an emoji, for which the platform's own function throws. */
export const encodeForUrl = (text: string): string =>
  encodeURIComponent(
    text.replace(PAIRS_AND_HALVES, (found) => (found.length === 2 ? found : "\ufffd")),
  );

/** Apostrophes are allowed in addresses, but not in the template that receives the text. */
export const encodeOnce = (query: string) =>
  (isEncoded(query) ? query : encodeForUrl(query)).replaceAll("'", "%27");

function isEncoded(query: string): boolean {
  try {
    return decodeURIComponent(query) !== query;
  } catch {
    return false;
  }
}
