/** Colours as red, green and blue. */
export type Color = readonly [number, number, number];

export interface Mood {
  /** From the zenith to the horizon. */
  sky: readonly [Color, Color, Color];
  /** Sun, moon, lamps and windows. */
  light: Color;
  /** The colour of the nearest things. */
  near: Color;
  stars: boolean;
}

/**
 * Splits six hex digits by shifting, so "ffbb90" gives 255, 187 and 144. The red part is not
 * masked with 255, so a string with more digits would give a first channel above 255.
 */
const rgb = (hex: string): Color => {
  const value = Number.parseInt(hex, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

const mood = (
  zenith: string,
  middle: string,
  horizon: string,
  light: string,
  near: string,
  stars = false,
) =>
  ({
    sky: [rgb(zenith), rgb(middle), rgb(horizon)],
    light: rgb(light),
    near: rgb(near),
    stars,
  }) satisfies Mood;

/**
 * `satisfies` checks each entry against Mood and still keeps the literal keys, which makes
 * MoodName a union of exactly these names instead of plain string.
 */
export const MOODS = {
  dawn: mood("23366b", "8a6ea6", "ffbb90", "ffe9c4", "141c3a"),
  dusk: mood("141a42", "6b3b78", "f5815c", "ffd694", "0d1028"),
  night: mood("040a20", "0e2550", "2f5c92", "eaf2ff", "030713", true),
  noon: mood("176a9e", "5fb4cf", "fbe6ba", "fffbe6", "123449"),
  ember: mood("1a0a14", "7f201d", "f57a2e", "ffdc78", "130508"),
  frost: mood("2b4d6b", "84abc0", "e9f1f0", "ffffff", "182c3d"),
  moss: mood("0b231f", "2e5f49", "bccb80", "f8f4c0", "061512"),
  rose: mood("3b1b4c", "b65a7f", "ffc6a6", "fff2dc", "200e2e"),
  violet: mood("10092f", "4a2a8e", "cf69c8", "ffdcf7", "090518", true),
  gold: mood("382211", "b46e22", "ffd478", "fff6cf", "1b0f07"),
  ink: mood("060a11", "1a2a3c", "64808f", "e4eef3", "03060a", true),
  teal: mood("042431", "0c6270", "74cfb6", "eafff4", "021219"),
} satisfies Record<string, Mood>;

export type MoodName = keyof typeof MOODS;

/**
 * A share of 0 gives `from` and 1 gives `to`. The result is neither rounded nor clamped: black to
 * white at 0.55 gives 140.25 per channel.
 */
export const mix = (from: Color, to: Color, share: number): Color => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
  from[2] + (to[2] - from[2]) * share,
];

/**
 * Rounds the channels only here, so mixed colours can be mixed again without adding up rounding
 * errors. Alpha is written as given.
 */
export const css = ([red, green, blue]: Color, alpha = 1) =>
  `rgba(${Math.round(red)}, ${Math.round(green)}, ${Math.round(blue)}, ${alpha})`;
