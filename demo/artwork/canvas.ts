import { type Color, css, type Mood, mix } from "./moods";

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

export function fade(
  { brush, width, height }: Canvas,
  stops: readonly [at: number, color: string][],
  from = 0,
  to = 1,
) {
  const gradient = brush.createLinearGradient(0, from * height, 0, to * height);
  for (const [at, color] of stops) gradient.addColorStop(at, color);
  brush.fillStyle = gradient;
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

export function shape(
  { brush }: Canvas,
  points: readonly (readonly [number, number])[],
  color: string,
) {
  brush.fillStyle = color;
  brush.beginPath();
  for (const [x, y] of points) brush.lineTo(x, y);
  brush.closePath();
  brush.fill();
}

/** A line of hills from edge to edge, as heights that repeat for the same title. */
export function skylineOf(canvas: Canvas, roughness: number, detail = 7): (x: number) => number {
  let heights = [between(canvas, -1, 1), between(canvas, -1, 1), between(canvas, -1, 1)];
  let reach = 1;
  for (let step = 0; step < detail; step++) {
    reach *= roughness;
    heights = heights.flatMap((height, index) => {
      const next = heights[index + 1];
      return next === undefined
        ? [height]
        : [height, (height + next) / 2 + between(canvas, -reach, reach)];
    });
  }
  return (x) => {
    const place = Math.min(0.9999, Math.max(0, x)) * (heights.length - 1);
    const left = heights[Math.floor(place)] ?? 0;
    const right = heights[Math.ceil(place)] ?? 0;
    return left + (right - left) * (place % 1);
  };
}
