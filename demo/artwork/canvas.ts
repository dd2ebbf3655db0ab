import { type Color, css, type Mood, mix } from "./moods";
import { SILHOUETTES, type Silhouette } from "./silhouettes";

/** What every scene is drawn with. Places are shares of the width and the height, sizes shares of the unit. */
export interface Canvas {
  brush: OffscreenCanvasRenderingContext2D;
  width: number;
  height: number;
  /** The same thing looks alike on a standing and on a lying picture. */
  unit: number;
  /** Where the eye should land, from 0 on the left to 1. */
  focus: number;
  mood: Mood;
  /** The same numbers from 0 to 1 for the same title. */
  random: () => number;
  /** The same again, for what must not change with the picture's shape. */
  decide: () => number;
}

type Stops = readonly (readonly [at: number, color: string])[];

export function createRandom(seed: string): () => number {
  let state = [...seed].reduce(
    (sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16777619),
    2166136261,
  );
  return () => {
    state = Math.imul(state ^ (state >>> 15), state | 1);
    state ^= state + Math.imul(state ^ (state >>> 7), state | 61);
    return ((state ^ (state >>> 14)) >>> 0) / 4294967296;
  };
}

export const between = ({ random }: Canvas, from: number, to: number) =>
  from + random() * (to - from);

/** One of several things, the same on every picture of a title. */
export const choose = <Choice>(
  { decide }: Canvas,
  choices: readonly [Choice, ...Choice[]],
): Choice => choices[Math.floor(decide() * choices.length)] ?? choices[0];

/** The colour of a thing at a distance: 0 is at hand, 1 is lost in the haze of the horizon. */
export const haze = ({ mood }: Canvas, distance: number): Color =>
  mix(mood.near, mix(mood.sky[1], mood.sky[2], 0.45), distance);

export const near = ({ mood }: Canvas) => css(mood.near);

/** Colours that run into each other from one point to another. */
export function ramp(
  { brush }: Canvas,
  [fromX, fromY, toX, toY]: readonly [number, number, number, number],
  stops: Stops,
): CanvasGradient {
  const gradient = brush.createLinearGradient(fromX, fromY, toX, toY);
  for (const [at, color] of stops) gradient.addColorStop(at, color);
  return gradient;
}

/** Colours from edge to edge, between two heights. */
export function fade(canvas: Canvas, stops: Stops, from = 0, to = 1) {
  const { brush, width, height } = canvas;
  brush.fillStyle = ramp(canvas, [0, from * height, 0, to * height], stops);
  brush.fillRect(0, from * height, width, (to - from) * height);
}

export function glow(
  { brush, unit }: Canvas,
  x: number,
  y: number,
  radius: number,
  color: Color,
  strength: number,
) {
  const size = radius * unit;
  const gradient = brush.createRadialGradient(x, y, 0, x, y, size);
  gradient.addColorStop(0, css(color, strength));
  gradient.addColorStop(0.35, css(color, strength * 0.42));
  gradient.addColorStop(1, css(color, 0));
  brush.save();
  brush.globalCompositeOperation = "screen";
  brush.fillStyle = gradient;
  brush.fillRect(x - size, y - size, size * 2, size * 2);
  brush.restore();
}

export function disc({ brush }: Canvas, x: number, y: number, radius: number, color: string) {
  brush.fillStyle = color;
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.fill();
}

/** A thing's outline, standing on its foot. */
export function stamp(
  { brush, unit }: Canvas,
  thing: Silhouette,
  x: number,
  ground: number,
  size: number,
  color: string | CanvasGradient,
  turn = 0,
) {
  brush.save();
  brush.translate(x, ground);
  brush.rotate(turn);
  brush.scale((size * unit) / 100, (size * unit) / 100);
  brush.fillStyle = color;
  brush.fill(new Path2D(SILHOUETTES[thing]));
  brush.restore();
}
