/*
 * Draws emblems by name. A table pairs each name with a size and a drawing function, and
 * drawEmblem looks the name up in one of four sets, creates a canvas of that size and lets the
 * function paint it. Helpers such as play and lines take a color and return the drawing function,
 * while on and over put a background behind another drawing. They place shapes by fractions of the
 * width and height, so they serve several sizes. Drawing functions may leave styles changed,
 * because each call of drawEmblem starts with a new canvas.
 */
import { DUSK, faded, NIGHT, SUN, WHITE } from "@sunvale/config/service/colors";
import { createRandom } from "./canvas";
import { CONTROL_ICONS } from "./controlIcons";
import type { Emblem } from "./emblem";
import { mist, ridge, sky, sun } from "./landscape";
import { MENU_ICONS } from "./menuIcons";
import { MOODS } from "./moods";
import { PHONE_ICONS } from "./phoneIcons";
import { pines } from "./things";

type Brush = OffscreenCanvasRenderingContext2D;

/** The sun that rises behind two hills. */
function mark(target: Brush, x: number, y: number, size: number, hills: string = WHITE) {
  // The mark needs a canvas of its own, since the hills are clipped by the pixels already drawn:
  // on the target, they would also color the background around the disc. x and y are the centre of
  // the disc on the target.
  const brush = new OffscreenCanvas(size, size).getContext("2d");
  if (!brush) return;
  const radius = size / 2;
  const light = brush.createLinearGradient(0, 0, 0, size);
  light.addColorStop(0, "#ffe08a");
  light.addColorStop(1, "#ff9d4d");
  brush.fillStyle = light;
  brush.beginPath();
  brush.arc(radius, radius, radius, 0, Math.PI * 2);
  brush.fill();
  // From here on, paint lands only on the disc, which cuts the hills off at its edge. With a size
  // of 50, the first hill peaks at 55.75 - 25 = 30.75 and the second, drawn over it, at 35.75.
  brush.globalCompositeOperation = "source-atop";
  for (const [left, top, color] of [
    [1.5, 2.23, "#e8653f"],
    [0.55, 2.43, hills],
  ] as const) {
    brush.fillStyle = color;
    brush.beginPath();
    brush.ellipse(left * radius, top * radius, radius * 1.3, radius, 0, 0, Math.PI * 2);
    brush.fill();
  }
  // Copied as one image, so that a globalAlpha of the target, as in placeholder, fades the whole
  // mark evenly instead of letting the disc show through the hills.
  target.drawImage(brush.canvas, x - radius, y - radius);
}

function logo(brush: Brush, width: number, height: number, ink = WHITE) {
  mark(brush, height * 0.5, height * 0.5, height * 0.86);
  brush.font = `700 ${height * 0.66}px "Ubuntu"`;
  brush.fillStyle = ink;
  brush.textBaseline = "middle";
  // The last argument is the greatest width, to which longer text is condensed. At 315 by 84, the
  // name starts at 94.08 and gets 219.24, so it ends before 313.4.
  brush.fillText("sunvale", height * 1.12, height * 0.5, width - height * 1.14);
}

const grid = (color: string) => (brush: Brush, width: number, height: number) => {
  brush.fillStyle = color;
  for (const [column, row] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    brush.beginPath();
    brush.roundRect(
      width * (0.29 + column * 0.23),
      height * (0.29 + row * 0.23),
      width * 0.19,
      height * 0.19,
      width * 0.04,
    );
    brush.fill();
  }
};

const play = (color: string) => (brush: Brush, width: number, height: number) => {
  brush.fillStyle = color;
  brush.strokeStyle = color;
  brush.lineJoin = "round";
  brush.lineWidth = width * 0.08;
  brush.beginPath();
  brush.moveTo(width * 0.32, height * 0.24);
  brush.lineTo(width * 0.74, height * 0.5);
  brush.lineTo(width * 0.32, height * 0.76);
  brush.closePath();
  brush.fill();
  // The outline in the same color rounds the corners, which a fill alone leaves sharp, and grows
  // the triangle by half the line width: 3.2 pixels at a width of 80.
  brush.stroke();
};

/** A disc behind a focused or selected icon. */
const on =
  (ground: string, draw: Emblem["draw"]) => (brush: Brush, width: number, height: number) => {
    brush.fillStyle = ground;
    brush.beginPath();
    brush.arc(width / 2, height / 2, width / 2, 0, Math.PI * 2);
    brush.fill();
    draw(brush, width, height);
  };

/** Lines with round ends; their points are fractions of the size. */
const lines =
  (color: string, weight: number, ...strokes: (readonly [x: number, y: number])[][]) =>
  (brush: Brush, width: number, height: number) => {
    brush.strokeStyle = color;
    brush.lineWidth = width * weight;
    brush.lineCap = "round";
    brush.lineJoin = "round";
    for (const points of strokes) {
      brush.beginPath();
      // On an empty path, the first lineTo only sets the starting point, so no moveTo is needed.
      for (const [x, y] of points) brush.lineTo(x * width, y * height);
      brush.stroke();
    }
  };

const loupe = (color: string) => (brush: Brush, width: number, height: number) => {
  // The handle comes first, since lines also sets the color and width with which the ring below is
  // stroked. It starts close to where the ring crosses the diagonal: 0.455 + 0.175 * 0.707 is
  // about 0.579.
  lines(color, 0.075, [
    [0.585, 0.585],
    [0.72, 0.72],
  ])(brush, width, height);
  brush.beginPath();
  brush.arc(width * 0.455, height * 0.455, width * 0.175, 0, Math.PI * 2);
  brush.stroke();
};

/** A head above two shoulders. */
const person = (color: string) => (brush: Brush, width: number, height: number) => {
  brush.strokeStyle = color;
  brush.lineWidth = width * 0.075;
  brush.lineCap = "round";
  brush.beginPath();
  brush.arc(width * 0.5, height * 0.365, width * 0.11, 0, Math.PI * 2);
  brush.stroke();
  brush.beginPath();
  brush.arc(width * 0.5, height * 0.755, width * 0.195, Math.PI * 1.04, Math.PI * 1.96);
  brush.stroke();
};

const arrow = (color: string) =>
  lines(
    color,
    0.07,
    [
      [0.5, 0.26],
      [0.26, 0.5],
      [0.5, 0.74],
    ],
    [
      [0.28, 0.5],
      [0.75, 0.5],
    ],
  );

const cross = (color: string) =>
  lines(
    color,
    0.07,
    [
      [0.3, 0.3],
      [0.7, 0.7],
    ],
    [
      [0.7, 0.3],
      [0.3, 0.7],
    ],
  );

function valley(brush: Brush, width: number, height: number) {
  const unit = Math.min(width, height);
  const canvas = {
    brush,
    width,
    height,
    unit,
    focus: 0.72,
    mood: MOODS.night,
    random: createRandom("valley"),
    decide: () => 0,
  };
  sky(canvas, 1);
  sun(canvas, 0.3, 0.05);
  ridge(canvas, 0.72, 0.1, 0.5, 0.5);
  mist(canvas, 0.8, 0.2, 0.2);
  // Parts are painted from back to front. The inner ridge call runs first and paints the near
  // hills; the outline it returns goes to pines as their ground.
  pines(canvas, ridge(canvas, 0.88, 0.05, 0.45, 0.1), 0.09, 0.04, 0.06);
}

const over =
  (inner: Emblem["draw"], share: number) => (brush: Brush, width: number, height: number) => {
    valley(brush, width, height);
    brush.fillStyle = faded(NIGHT, 0.55);
    brush.fillRect(0, 0, width, height);
    const size = height * share;
    // Keeps the proportions of the logo, 315 / 84 = 3.75, unless that exceeds 80% of the width.
    // The banner of 320 by 180 with a share of 0.3 gets a size of 54 and a length of 202.5; the
    // launcher icon is limited to 153.6.
    const long = Math.min(width * 0.8, size * 3.75);
    brush.translate((width - long) / 2, (height - size) / 2);
    inner(brush, long, size);
    // Also drops any shift that the inner drawing made itself, as that of show-all does.
    brush.resetTransform();
  };

/** Darkens the bottom of a picture, so that white text is legible on it. As wide as the picture. */
const fade = (brush: Brush, width: number, height: number) => {
  const shade = brush.createLinearGradient(0, height * 0.35, 0, height);
  shade.addColorStop(0, "rgba(0, 12, 27, 0)");
  shade.addColorStop(1, "rgba(0, 12, 27, 0.85)");
  brush.fillStyle = shade;
  brush.fillRect(0, 0, width, height);
};

const placeholder = (brush: Brush, width: number, height: number) => {
  brush.fillStyle = DUSK;
  brush.fillRect(0, 0, width, height);
  brush.globalAlpha = 0.35;
  mark(brush, width / 2, height / 2, height * 0.34, DUSK);
  brush.globalAlpha = 1;
};

export const EMBLEMS: Record<string, Emblem> = {
  logo: { width: 315, height: 84, inline: "picture", draw: logo },
  sun: {
    width: 50,
    height: 50,
    inline: "picture",
    draw: (brush, size) => mark(brush, size / 2, size / 2, size),
  },
  search: { width: 60, height: 60, inline: "glyph", draw: loupe("rgba(255, 255, 255, 0.72)") },
  searchSelected: {
    width: 60,
    height: 60,
    inline: "glyph",
    draw: on("rgba(255, 255, 255, 0.18)", loupe(WHITE)),
  },
  searchFocused: { width: 60, height: 60, inline: "picture", draw: on(SUN, loupe(NIGHT)) },
  back: { width: 120, height: 120, inline: "glyph", draw: arrow(WHITE) },
  clear: { width: 120, height: 120, inline: "glyph", draw: cross("rgba(255, 255, 255, 0.72)") },
  fade: { width: 50, height: 40, inline: "picture", draw: fade },
  wideFade: { width: 120, height: 40, inline: "picture", draw: fade },
  playPressed: { width: 80, height: 80, inline: "glyph", draw: play(SUN) },
  "app/play": { width: 80, height: 80, draw: play(WHITE) },
  "app/play_focused": { width: 80, height: 80, draw: play(NIGHT) },
  "app/ic_launcher": {
    width: 192,
    height: 192,
    draw: over((brush, long, size) => mark(brush, long / 2, size / 2, size), 0.74),
  },
  "app/tv_app_banner": { width: 320, height: 180, draw: over(logo, 0.3) },
  "app/tv_app_background": { width: 960, height: 540, draw: valley },
  "app/splash_logo": { width: 600, height: 160, draw: logo },
  "app/placeholder": { width: 400, height: 225, draw: placeholder },
  "app/placeholder_3_2": { width: 300, height: 200, draw: placeholder },
  "show-all": {
    width: 400,
    height: 225,
    draw: over((brush, long, size) => {
      // The area is 320 by 112.5 here, wider than the square grid, so this centres the grid and
      // lifts it by 24.75 pixels.
      brush.translate((long - size) / 2, -size * 0.22);
      grid(SUN)(brush, size, size);
    }, 0.5),
  },
  navbar_logo: {
    width: 384,
    height: 132,
    packaged: true,
    draw(brush) {
      brush.translate(24, 21);
      logo(brush, 336, 90);
    },
  },
  viewer: { width: 300, height: 300, draw: on(DUSK, person(SUN)) },
  "play-next": { width: 960, height: 540, draw: valley },
};

/** Grouped, since icons of different sets have the same names. */
const SETS = {
  emblems: EMBLEMS,
  television: CONTROL_ICONS,
  phone: PHONE_ICONS,
  menus: MENU_ICONS,
};

export type IconSet = keyof typeof SETS;

export function drawEmblem(name: string, set: IconSet = "emblems"): OffscreenCanvas {
  const emblem = SETS[set][name];
  const brush = emblem && new OffscreenCanvas(emblem.width, emblem.height).getContext("2d");
  // Reached for an unknown name as well as when the canvas gives no 2D context.
  if (!brush) throw new Error(`There is no emblem "${name}"`);
  emblem.draw(brush, emblem.width, emblem.height);
  return brush.canvas;
}
