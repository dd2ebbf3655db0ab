/*
 * Builds a table that maps icon names to emblems of one size. Each part of an icon is a function
 * that traces a path in pixels of that square; draw sets the colours and line style first and then
 * runs the parts in order, since the parts set no style themselves. Button icons appear twice, in
 * white under their own name and in near black under the name with "Dark" added.
 */
import type { Emblem } from "./emblem";

type Point = readonly [x: number, y: number];
export type Draw = (brush: OffscreenCanvasRenderingContext2D) => void;

/** Pixels. Icons are shown at half this size, so that they are sharp where a point has two pixels. */
const SIZE = 80;
const LINE = 7;

const outline = (brush: OffscreenCanvasRenderingContext2D, points: readonly Point[]) => {
  brush.beginPath();
  // On an empty path the first lineTo merely sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) brush.lineTo(x, y);
};

/** A filled shape with slightly round corners. */
export const shape =
  (...points: Point[]): Draw =>
  (brush) => {
    outline(brush, points);
    brush.closePath();
    brush.fill();
    // The line's round joins soften the corners and widen the shape by 3.5 pixels on each side:
    // bar(21) covers 17.5 to 32.5, not 21 to 29.
    brush.stroke();
  };

export const stroke =
  (...points: Point[]): Draw =>
  (brush) => {
    outline(brush, points);
    brush.stroke();
  };

const frame: Draw = (brush) => {
  brush.beginPath();
  brush.roundRect(8, 15, 64, 50, 9);
  brush.stroke();
};

const bar = (x: number) => shape([x, 16], [x + 8, 16], [x + 8, 64], [x, 64]);

/** Icons on buttons, whose background may be light or dark. */
const ON_BUTTONS: Record<string, Draw[]> = {
  rwdIcon: [shape([38, 20], [38, 60], [10, 40]), shape([69, 20], [69, 60], [41, 40])],
  fwdIcon: [shape([42, 20], [42, 60], [70, 40]), shape([11, 20], [11, 60], [39, 40])],
  playIcon: [shape([24, 15], [24, 65], [65, 40])],
  pauseIcon: [bar(21), bar(51)],
  backIcon: [stroke([38, 16], [14, 40], [38, 64]), stroke([16, 40], [68, 40])],
  subtitleIcon: [
    frame,
    stroke([21, 41], [29, 41]),
    stroke([41, 41], [59, 41]),
    stroke([21, 53], [43, 53]),
    stroke([55, 53], [59, 53]),
  ],
};

const ON_DARK: Record<string, Draw[]> = {
  close: [stroke([18, 18], [62, 62]), stroke([62, 18], [18, 62])],
  checkmark: [stroke([16, 42], [33, 59], [65, 24])],
};

const icons = (drawings: Record<string, Draw[]>, color: string, suffix = "") =>
  Object.entries(drawings).map(([name, parts]): [string, Emblem] => [
    `${name}${suffix}`,
    {
      width: SIZE,
      height: SIZE,
      draw(brush) {
        Object.assign(brush, { fillStyle: color, strokeStyle: color, lineWidth: LINE });
        Object.assign(brush, { lineCap: "round", lineJoin: "round" });
        for (const part of parts) part(brush);
      },
    },
  ]);

export const CONTROL_ICONS = Object.fromEntries([
  ...icons({ ...ON_BUTTONS, ...ON_DARK }, "#ffffff"),
  ...icons(ON_BUTTONS, "#101010", "Dark"),
]);
