import { type Color, css, type Mood, mix } from "./moods";
import { SILHOUETTES, type Silhouette } from "./silhouettes";

/** The drawing area of every scene. Positions are fractions of the width and height, sizes fractions of `unit`. */
export interface Canvas {
  brush: OffscreenCanvasRenderingContext2D;
  width: number;
  height: number;
  /** Pixels. Relative to it, things have the same size on upright and on wide pictures. */
  unit: number;
  /** The horizontal position of the main subject, from 0 on the left to 1. */
  focus: number;
  mood: Mood;
  /** Random numbers from 0 to 1, the same sequence for each title. */
  random: () => number;
  /** A second sequence, for choices that must be the same on all shapes of a title's picture. */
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

/** Chooses one of several things, the same on every picture of a title. */
export const choose = <Choice>(
  { decide }: Canvas,
  choices: readonly [Choice, ...Choice[]],
): Choice => choices[Math.floor(decide() * choices.length)] ?? choices[0];

/** The colour of a thing by its distance: 0 is near, 1 is at the horizon. */
export const haze = ({ mood }: Canvas, distance: number): Color =>
  mix(mood.near, mix(mood.sky[1], mood.sky[2], 0.45), distance);

export const near = ({ mood }: Canvas) => css(mood.near);

/** A linear gradient between two points. */
export function ramp(
  { brush }: Canvas,
  [fromX, fromY, toX, toY]: readonly [number, number, number, number],
  stops: Stops,
): CanvasGradient {
  const gradient = brush.createLinearGradient(fromX, fromY, toX, toY);
  for (const [at, color] of stops) gradient.addColorStop(at, color);
  return gradient;
}

/** Fills the whole width between two heights with a gradient. */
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

/** Draws a silhouette that stands on the given point. */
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
