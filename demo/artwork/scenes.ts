/*
 * Maps each scene name to the function that paints it and derives the type of valid names from the
 * keys, so `house` is valid although its function is `home`.
 */
import type { Canvas } from "./canvas";
import { balloons, deep, sea, space } from "./scenes/far";
import { desert, fields, forest, home, peaks, snow, storm } from "./scenes/land";
import { city, harbour, rain, road, ruins, stage, train } from "./scenes/town";

export const SCENES = {
  balloons,
  city,
  deep,
  desert,
  fields,
  forest,
  harbour,
  house: home,
  peaks,
  rain,
  road,
  ruins,
  sea,
  snow,
  space,
  stage,
  storm,
  train,
} satisfies Record<string, (canvas: Canvas) => void>;

export type SceneName = keyof typeof SCENES;
