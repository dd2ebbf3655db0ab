/*
 * Lists the pictures to be drawn for the catalogue, without drawing them. Each title or channel
 * has a description such as "sea teal", which sceneryOf splits and checks, and piece combines it
 * with a format into a size, a seed and a file path. The function pictures decides which formats
 * an entry needs and adds episode pictures where there are seasons.
 */
import { PICTURES } from "../catalogue/episodes";
import { FACTS, type Genre } from "../catalogue/facts";
import { FEATURED } from "../catalogue/featured";
import { readWords } from "../catalogue/titles";
import { createRandom } from "./canvas";
import type { FaceName } from "./lettering";
import { MOODS, type MoodName } from "./moods";
import type { Picture } from "./picture";
import { SCENES, type SceneName } from "./scenes";

export interface Piece extends Picture {
  file: string;
  quality: number;
}

const FACES: Record<Genre, FaceName> = {
  drama: "serif",
  crime: "poster",
  comedy: "round",
  "science-fiction": "wide",
  adventure: "capitals",
  romance: "italic",
  family: "round",
  documentary: "wide",
  history: "capitals",
  thriller: "poster",
};

const FORMATS = {
  wide: { width: 400, height: 225, focus: 0.6, shade: "foot", quality: 0.74 },
  poster: { width: 280, height: 420, focus: 0.5, shade: "title", quality: 0.74 },
  hero: { width: 1376, height: 464, focus: 0.72, shade: "foot and left", quality: 0.74 },
} as const satisfies Record<string, Omit<Piece, "file" | "seed" | "scene" | "mood">>;

/** Scenes for episodes that are not set in their series' usual place. */
const ELSEWHERE: SceneName[] = [
  "city",
  "house",
  "road",
  "rain",
  "fields",
  "harbour",
  "forest",
  "peaks",
];
const FAR_AWAY: SceneName[] = ["space", "desert", "ruins", "city"];

const CHANNELS = {
  "sunvale-one": "peaks gold",
  "sunvale-cinema": "stage ember",
  "sunvale-junior": "balloons noon",
  "open-air": "sea teal",
  "late-line": "rain violet",
  "true-north": "snow teal",
};

/**
 * Looks at own keys only, so that inherited names such as "toString" are refused.
 */
const isScene = (name: string): name is SceneName => Object.hasOwn(SCENES, name);
const isMood = (name: string): name is MoodName => Object.hasOwn(MOODS, name);

function sceneryOf(picture: string) {
  const [scene = "", mood = "", take = ""] = picture.split(" ");
  if (!isScene(scene) || !isMood(mood)) throw new Error(`Nobody can draw "${picture}"`);
  return { scene, mood, take };
}

function piece(
  format: keyof typeof FORMATS,
  id: string,
  picture: string,
  folder: string = format,
): Piece {
  const { scene, mood, take } = sceneryOf(picture);
  // The take changes the seed but not the file name, so a title can get another variant of its
  // picture under the same path. All formats of a title share one seed.
  return { ...FORMATS[format], scene, mood, seed: id + take, file: `${folder}/${id}.webp` };
}

function episodePieces(id: string, genres: Genre[], picture: string): Piece[] {
  const { scene, mood } = sceneryOf(picture);
  const places = genres.includes("science-fiction") ? FAR_AWAY : ELSEWHERE;
  const first = Math.floor(createRandom(id)() * places.length);
  return Array.from({ length: PICTURES }, (_, index) => {
    // Every second picture leaves the usual scene. If first is 6 among eight places, index 1 takes
    // place 7 and index 3 takes 9 % 8 = 1; the mood stays that of the series.
    const place = index % 2 === 0 ? scene : places[(first + index) % places.length];
    return piece("wide", `${id}-${index + 1}`, `${place} ${mood}`, "episode");
  });
}

/** All pictures that the catalogue's feeds refer to. */
export function pictures(): Piece[] {
  const words = readWords("titles");
  const featured: string[] = Object.values(FEATURED);
  const titles = FACTS.flatMap(([id, genres, , picture, , seasons]) => {
    // A title without words gets empty lettering, and one without genres gets the face of drama.
    const lettering = { text: words.get(id)?.en.title ?? "", face: FACES[genres[0] ?? "drama"] };
    return [
      piece("wide", id, picture),
      { ...piece("poster", id, picture), lettering },
      ...(seasons || featured.includes(id) ? [piece("hero", id, picture)] : []),
      ...(seasons ? episodePieces(id, genres, picture) : []),
    ];
  });
  // Channels have no poster and no episodes; a featured one gets a hero besides.
  const channels = Object.entries(CHANNELS).flatMap(([id, picture]) => [
    piece("wide", id, picture),
    ...(featured.includes(id) ? [piece("hero", id, picture)] : []),
  ]);
  return [...titles, ...channels];
}
