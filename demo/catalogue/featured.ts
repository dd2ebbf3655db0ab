/** The ids of the titles at the top of each section. */
export const FEATURED = {
  home: "the-lighthouse-shift",
  films: "eleven-suns",
  series: "station-perpetua",
  channels: "sunvale-one",
} as const;

export type Section = keyof typeof FEATURED;
