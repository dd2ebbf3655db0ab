const PAIRS_AND_HALVES = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;

/** A shortened text may end in half an emoji, for which the platform's own function throws. */
export const encodeForUrl = (text: string): string =>
  encodeURIComponent(
    text.replace(PAIRS_AND_HALVES, (found) => (found.length === 2 ? found : "\ufffd")),
  );
