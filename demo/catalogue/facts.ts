import type { Genre } from "./titles";

type Fact = [id: string, genres: Genre[], year: number, minutes: number, seasons?: number[]];

/** Minutes are those of a film, or of one episode; series say how many episodes each season has. */
export const FACTS: Fact[] = [
  ["saltwater-hours", ["drama", "romance"], 2021, 112],
  ["the-ninth-bell", ["thriller", "crime"], 2023, 104],
  ["a-map-of-quiet", ["drama"], 2019, 97],
  ["the-last-ferry-north", ["adventure", "drama"], 2022, 121],
  ["orbit-of-glass", ["science-fiction"], 2024, 128],
  ["the-lighthouse-shift", ["drama", "thriller"], 2024, 48, [8, 8, 6]],
  ["harbour-nine", ["crime", "drama"], 2022, 52, [10, 8]],
  ["small-gods-of-the-bus-stop", ["comedy", "family"], 2023, 27, [12]],
];
