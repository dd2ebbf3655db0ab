const PAIRS_AND_HALVES = /[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g;

/** Cut texts may end in half an emoji, at which the platform's own encoder throws. */
export const encodeForUrl = (text: string): string =>
  encodeURIComponent(
    text.replace(PAIRS_AND_HALVES, (found) => (found.length === 2 ? found : "\ufffd")),
  );
