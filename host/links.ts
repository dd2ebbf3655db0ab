const SCRIPT_SCHEMES = ["javascript:", "data:", "blob:", "file:", "vbscript:"];

/** Addresses come from feeds and from other apps; opening one must not run what it holds. */
export function bearsScript(url: string): boolean {
  // Browsers skip blanks and control characters before the scheme and within it.
  const readable = [...url]
    .filter((character) => character > " ")
    .join("")
    .toLowerCase();
  return SCRIPT_SCHEMES.some((scheme) => readable.startsWith(scheme));
}
