const SCRIPT_SCHEMES = ["javascript:", "data:", "blob:", "file:", "vbscript:"];

/** Whether opening the address could run script: addresses come from feeds and from other apps. */
export function bearsScript(url: string): boolean {
  // Browsers skip blanks and control characters before the scheme and within it.
  const readable = [...url]
    .filter((character) => character > " ")
    .join("")
    .toLowerCase();
  return SCRIPT_SCHEMES.some((scheme) => readable.startsWith(scheme));
}
