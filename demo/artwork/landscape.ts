/*
 * Paints the parts of a landscape, from the sky down to the water, on a shared Canvas that carries
 * the brush, the size and the mood. Each function paints over what is there, so callers go from
 * back to front, and water needs the scene above it to be finished, as it copies it. Heights are
 * often fractions of the canvas, but cloud and birds take their position in pixels. The outline
 * that ridge returns and the position that sun returns help to place later parts.
 */
import { between, type Canvas, disc, fade, glow, haze, near, ramp, stamp } from "./canvas";
import { type Color, css, mix } from "./moods";

/** The height of a line at a place, both in pixels. */
export type Ground = (x: number) => number;

export function sky(canvas: Canvas, horizon: number) {
  const [zenith, middle, low] = canvas.mood.sky;
  fade(canvas, [
    [0, css(zenith)],
    [horizon * 0.6, css(middle)],
    [Math.min(1, horizon), css(low)],
    [1, css(low)],
  ]);
  if (canvas.mood.stars) stars(canvas, horizon * 0.8, 1);
}

export function stars(canvas: Canvas, depth: number, density: number) {
  const { width, height, unit, mood } = canvas;
  for (let star = 0; star < (width / height) * 110 * density; star++) {
    const y = between(canvas, 0, depth);
    // Stars fade towards the horizon: at y = depth, 1 - 0.7 leaves 30% of their light.
    const shine = between(canvas, 0.25, 0.95) * (1 - (y / depth) * 0.7);
    const size = unit * between(canvas, 0.0008, 0.0026);
    disc(canvas, between(canvas, 0, width), y * height, size, css(mood.light, shine));
  }
}

/** Draws the sun or the moon, and returns its horizontal position. */
export function sun(canvas: Canvas, place: number, size: number): number {
  const { width, height, unit, focus, mood } = canvas;
  const [x, y] = [(focus + between(canvas, -0.05, 0.05)) * width, place * height];
  glow(canvas, x, y, size * 8, mix(mood.light, mood.sky[2], 0.4), 0.55);
  glow(canvas, x, y, size * 3, mood.light, 0.6);
  disc(canvas, x, y, size * unit, css(mood.light));
  return x;
}

export function mist(canvas: Canvas, y: number, thickness: number, strength: number) {
  const color = mix(canvas.mood.sky[2], canvas.mood.light, 0.3);
  const stops = [
    [0, css(color, 0)],
    [0.6, css(color, strength)],
    [1, css(color, 0)],
  ] as const;
  fade(canvas, stops, y - thickness / 2, y + thickness / 2);
}

/** One range of hills or mountains, from edge to edge. */
export function ridge(
  canvas: Canvas,
  y: number,
  size: number,
  roughness: number,
  distance: number,
): Ground {
  const { brush, width, height } = canvas;
  const line = roughLine(canvas, roughness);
  const at = (x: number) => (y + line(x / width) * size) * height;
  const bottom = Math.min(1, y + size * 2 + 0.15) * height;
  brush.fillStyle = ramp(
    canvas,
    [0, (y - size) * height, 0, bottom],
    [
      [0, css(haze(canvas, distance))],
      [1, css(haze(canvas, Math.min(1, distance + 0.22)))],
    ],
  );
  brush.beginPath();
  brush.moveTo(0, height);
  // Runs past the right edge, since steps of 3 can miss it: at a width of 400, the points 399 and
  // 402 enclose it. Stopping at 399 would leave a slanted gap.
  for (let x = 0; x < width + 3; x += 3) brush.lineTo(x, at(x));
  brush.lineTo(width, height);
  brush.fill();
  return at;
}

/** The outline of mountains, by midpoint displacement. */
function roughLine(canvas: Canvas, roughness: number): (place: number) => number {
  let heights = [between(canvas, -1, 1), between(canvas, -1, 1), between(canvas, -1, 1)];
  // Each round puts a point between all neighbours, so 3 become 5, then 9, up to 257. The reach of
  // the random shift is multiplied by the roughness each time: with 0.5, it is 0.5, then 0.25. A
  // lower value gives smoother hills.
  for (let reach = roughness; heights.length < 256; reach *= roughness) {
    heights = heights.flatMap((height, index) => {
      const next = heights[index + 1];
      if (next === undefined) return [height];
      return [height, (height + next) / 2 + between(canvas, -reach, reach)];
    });
  }
  return (place) => {
    // Places outside 0 to 1 take the height near that edge, and 0.9999 keeps the right neighbour
    // within the list. A place of 0.3 gives 76.8, so the result lies 80% of the way from point 76
    // to 77.
    const exact = Math.min(0.9999, Math.max(0, place)) * (heights.length - 1);
    const left = heights[Math.floor(exact)] ?? 0;
    const right = heights[Math.ceil(exact)] ?? 0;
    return left + (right - left) * (exact % 1);
  };
}

export function cloud(
  canvas: Canvas,
  x: number,
  y: number,
  size: number,
  color: Color,
  strength: number,
) {
  const { brush, unit } = canvas;
  const wide = size * unit;
  brush.save();
  brush.filter = `blur(${wide * 0.06}px)`;
  for (let puff = 0; puff < 9; puff++) {
    const place = between(canvas, -1, 1);
    // Puffs near the middle may rise by up to 0.35 of wide, those at the ends hardly, which gives
    // the cloud its dome.
    const top = y - (1 - Math.abs(place)) * wide * between(canvas, 0, 0.35);
    const [across, high] = [between(canvas, 0.25, 0.5), between(canvas, 0.12, 0.24)];
    brush.fillStyle = css(color, strength * between(canvas, 0.4, 1));
    brush.beginPath();
    brush.ellipse(x + place * wide, top, across * wide, high * wide, 0, 0, Math.PI * 2);
    brush.fill();
  }
  brush.restore();
}

/** Draws still water below a shore: the scene above it mirrored and darker, with the light's reflection. */
export function water(canvas: Canvas, shore: number, lightX: number) {
  const { brush, width, height, unit, mood } = canvas;
  const top = shore * height;
  brush.save();
  brush.beginPath();
  brush.rect(0, top, width, height - top);
  brush.clip();
  // Together with the flip below, a row y lands at 2 * top - y, so what is 10 pixels above the
  // shore appears 10 pixels under it. The clip keeps the copy off the scene above.
  brush.translate(0, top * 2);
  brush.scale(1, -1);
  brush.filter = `blur(${Math.max(1, unit * 0.006)}px)`;
  brush.drawImage(brush.canvas, 0, 0);
  brush.restore();
  const stops = [
    [0, css(mood.near, 0.22)],
    [1, css(mood.near, 0.86)],
  ] as const;
  fade(canvas, stops, shore, 1);
  for (let y = top + 2; y < height; y += unit * 0.0095) {
    const depth = (y - top) / (height - top);
    // Glints spread from 0.03 to 0.19 of the unit towards the bottom, where they also grow
    // fainter.
    const reach = unit * (0.03 + depth * 0.16);
    for (let glint = 0; glint < 4; glint++) {
      const long = reach * between(canvas, 0.15, 0.8);
      const left = lightX + between(canvas, -1, 1) * reach - long / 2;
      brush.fillStyle = css(mood.light, between(canvas, 0.1, 0.62) * (1 - depth * 0.7));
      brush.fillRect(left, y, long, Math.max(1, unit * 0.0028 * (1 + depth)));
    }
  }
}

export function birds(canvas: Canvas, x: number, y: number, count: number) {
  const { unit } = canvas;
  for (let bird = 0; bird < count; bird++) {
    const [left, top] = [between(canvas, -0.22, 0.22) * unit, between(canvas, -0.07, 0.07) * unit];
    stamp(canvas, "bird", x + left, y + top, between(canvas, 0.1, 0.22), near(canvas));
  }
}
