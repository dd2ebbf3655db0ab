/** Where a canvas writes these parts of a WebP file. */
const LENGTH = 4;
const FEATURES = 20;
const PROFILE = 30;
const HAS_PROFILE = 0b100000;

/** Removes the color profile from a WebP file. It only names the default colors. */
export function withoutProfile(file: Uint8Array): Uint8Array {
  const view = new DataView(file.buffer);
  const isProfile = String.fromCharCode(...file.slice(PROFILE, PROFILE + 4)) === "ICCP";
  if (!isProfile) return file;
  const length = 8 + view.getUint32(PROFILE + 4, true);
  const rest = new Uint8Array(file.length - length);
  rest.set(file.subarray(0, PROFILE));
  rest.set(file.subarray(PROFILE + length), PROFILE);
  rest[FEATURES] = (rest[FEATURES] ?? 0) & ~HAS_PROFILE;
  new DataView(rest.buffer).setUint32(LENGTH, rest.length - 8, true);
  return rest;
}
