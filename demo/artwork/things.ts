/*
 * Draws the single objects of a scene, from a person to a whole town, on a shared canvas. Sizes
 * are multiples of canvas.unit, and since y grows downwards, whatever stands above the ground is
 * found by subtracting from it. Later strokes cover earlier ones, so the order of calls decides
 * what lies on top.
 */
import { between, type Canvas, disc, glow, haze, near, stamp } from "./canvas";
import type { Ground } from "./landscape";
import { type Color, css, mix } from "./moods";

/** Lamplight: warmer than the sky's own light. */
export const lamp = ({ mood }: Canvas): Color => mix(mood.light, [255, 185, 90], 0.5);

export const person = (canvas: Canvas, x: number, ground: number, size: number, distance = 0) =>
  stamp(canvas, "person", x, ground, size, css(haze(canvas, distance)));

export function house(canvas: Canvas, x: number, ground: number, size: number) {
  // The glow comes first, so that the house is stamped over it.
  glow(canvas, x, ground - size * canvas.unit * 0.28, size * 1.6, canvas.mood.light, 0.28);
  stamp(canvas, "house", x, ground, size, near(canvas));
  stamp(canvas, "houseWindows", x, ground, size, css(lamp(canvas)));
}

export function lighthouse(canvas: Canvas, x: number, ground: number, size: number) {
  const top = ground - size * canvas.unit * 1.06;
  stamp(canvas, "lighthouse", x, ground, size, near(canvas));
  disc(canvas, x, top, size * canvas.unit * 0.05, css(canvas.mood.light));
  // Comes last, so the light also spreads over the tower and its lamp.
  glow(canvas, x, top, size * 0.9, canvas.mood.light, 0.8);
}

export function windmill(canvas: Canvas, x: number, ground: number, size: number) {
  // Chosen once before the loop, so that the four blades stay a quarter turn apart.
  const turn = between(canvas, 0.2, 1.2);
  stamp(canvas, "windmill", x, ground, size, near(canvas));
  for (let blade = 0; blade < 4; blade++) {
    const hub = ground - size * canvas.unit * 0.68;
    stamp(canvas, "blade", x, hub, size, near(canvas), turn + (blade * Math.PI) / 2);
  }
}

export function tent(canvas: Canvas, x: number, ground: number, size: number) {
  const light = lamp(canvas);
  glow(canvas, x, ground - size * canvas.unit * 0.5, size * 3, light, 0.7);
  stamp(canvas, "tent", x, ground, size, css(light));
  stamp(canvas, "tentFlap", x, ground, size, css(mix(light, canvas.mood.near, 0.55)));
}

export function pines(canvas: Canvas, at: Ground, size: number, gap: number, distance: number) {
  const { width, unit } = canvas;
  const color = css(haze(canvas, distance));
  // Starts left of the picture and runs past its right edge. The step is chosen anew after each
  // tree; gap must be above zero, or x would never advance.
  for (let x = -unit * 0.1; x < width * 1.05; x += unit * between(canvas, gap * 0.5, gap * 1.5)) {
    const tall = between(canvas, size * 0.6, size * 1.25);
    stamp(canvas, "pine", x, at(x) + unit * 0.01, tall, color);
  }
}

/** A bare tree, grown branch by branch. */
export function tree(canvas: Canvas, x: number, ground: number, size: number, distance = 0) {
  const { brush, unit } = canvas;
  brush.strokeStyle = css(haze(canvas, distance));
  brush.lineCap = "round";
  const grow = (fromX: number, fromY: number, angle: number, long: number, thick: number) => {
    const [toX, toY] = [fromX + Math.cos(angle) * long, fromY + Math.sin(angle) * long];
    brush.lineWidth = thick;
    brush.beginPath();
    brush.moveTo(fromX, fromY);
    brush.lineTo(toX, toY);
    brush.stroke();
    // Checked after the stroke, so the thinnest twigs are still drawn. Thickness falls to 0.68 of
    // itself at each level, which ends the recursion: a trunk 20 thick stops after nine levels of
    // branches, at about 0.62.
    if (thick < 0.8 || long < unit * 0.008) return;
    for (const side of [-1, 1]) {
      const lean = angle + side * between(canvas, 0.2, 0.62);
      grow(toX, toY, lean, long * between(canvas, 0.68, 0.86), thick * 0.68);
    }
  };
  const upwards = -Math.PI / 2 + between(canvas, -0.08, 0.08);
  grow(x, ground, upwards, size * unit * 0.26, size * unit * 0.05);
}

/** Draws a town's towers on a line, the tallest at the main subject's position; some windows are lit. */
export function towers(canvas: Canvas, line: number, size: number, distance: number, lit: number) {
  const { brush, width, height, unit, mood, focus, random } = canvas;
  const ground = line * height;
  const cell = Math.max(3, unit * 0.0135);
  // The step adds only the gap, as the tower's width is added at the end of the body; a negative
  // gap makes neighbours overlap.
  for (let x = -0.05 * unit; x < width; x += between(canvas, -0.006, 0.012) * unit) {
    const wide = between(canvas, 0.05, 0.13) * unit * (1.15 - distance * 0.5);
    // 1 at the focus, falling to 0 at two thirds of the width from it. It raises only the upper
    // limit of the height, from 0.8 to 1.25, so a low tower can still stand there.
    const closeness = 1 - Math.min(1, Math.abs(x / width - focus) * 1.5);
    const tall = between(canvas, 0.35, 0.8 + closeness * 0.45) * size * unit;
    brush.fillStyle = css(haze(canvas, distance));
    brush.fillRect(x, ground - tall, wide, height - ground + tall);
    if (random() > 0.72) brush.fillRect(x + wide * 0.46, ground - tall * 1.16, 1.4, tall * 0.16);
    brush.fillStyle = css(mood.light);
    for (let row = ground - tall + cell; lit > 0 && row < ground - cell; row += cell * 1.5) {
      for (let left = x + cell * 0.7; left < x + wide - cell * 0.9; left += cell * 1.25) {
        if (random() > lit) continue;
        brush.globalAlpha = between(canvas, 0.35, 0.95);
        brush.fillRect(left, row, cell * 0.6, cell * 0.8);
      }
    }
    // Without this the next tower would be painted as faintly as the last window.
    brush.globalAlpha = 1;
    x += wide;
  }
}
