/** What stands across the screen at the top of a section. */
export const FEATURED = {
  home: "the-lighthouse-shift",
  films: "eleven-suns",
  series: "station-perpetua",
  channels: "sunvale-one",
} as const;

export type Section = keyof typeof FEATURED;
