/*
 * Paints landscapes from back to front: sky first, then ridges, mist and trees, and the motif near
 * the focus. `ridge` both paints a hill and returns its height at any x, and that function is what
 * houses, figures and rows of pines are placed with. A ridge therefore has to be painted before
 * the things that stand on it. In scenes with a choice of motif one function is picked and run,
 * and the alternatives leave no trace.
 */
import { between, type Canvas, choose, disc, fade, glow, haze, near, ramp, stamp } from "../canvas";
import { birds, cloud, mist, ridge, sky, sun } from "../landscape";
import { css, mix } from "../moods";
import { house, person, pines, tent, tree, windmill } from "../things";

export function peaks(canvas: Canvas) {
  const { width, height, focus } = canvas;
  sky(canvas, 0.72);
  sun(canvas, between(canvas, 0.2, 0.34), 0.055);
  // The last argument falls from 0.72 to 0 over the four ridges, from the farthest to the nearest.
  // Mist between them lightens the foot of each before the next covers it.
  ridge(canvas, 0.46, 0.17, 0.55, 0.72);
  mist(canvas, 0.6, 0.24, 0.35);
  ridge(canvas, 0.58, 0.13, 0.52, 0.48);
  mist(canvas, 0.74, 0.22, 0.28);
  pines(canvas, ridge(canvas, 0.74, 0.08, 0.48, 0.2), 0.13, 0.05, 0.16);
  const hill = ridge(canvas, 0.9, 0.05, 0.42, 0);
  // Place and ground are worked out once, so each of the three motifs stands at the same spot.
  const x = (focus - 0.1) * width;
  const ground = hill(x) + height * 0.01;
  choose(canvas, [
    () => person(canvas, x, ground, 0.16),
    () => tent(canvas, x, ground, 0.075),
    () => house(canvas, x, ground, 0.14),
  ])();
  birds(canvas, focus * width, height * 0.36, 6);
}

export function forest(canvas: Canvas) {
  const { width, height, unit, focus } = canvas;
  sky(canvas, 0.8);
  sun(canvas, 0.42, 0.06);
  // The rows run from far to near: each stands lower, with larger trees, wider gaps and less haze.
  // The mist after a row lies over it but behind the next one.
  for (const [y, size, gap, distance] of [
    [0.6, 0.34, 0.045, 0.78],
    [0.7, 0.44, 0.06, 0.52],
    [0.82, 0.56, 0.1, 0.28],
  ] as const) {
    pines(canvas, ridge(canvas, y, 0.03, 0.45, distance), size, gap, distance);
    mist(canvas, y + 0.06, 0.3, 0.26);
  }
  const hill = ridge(canvas, 0.9, 0.02, 0.4, 0.03);
  const x = width * focus;
  const ground = hill(x) + height * 0.02;
  choose(canvas, [
    () => house(canvas, x, ground, 0.19),
    () => tent(canvas, x, ground, 0.1),
    () => {
      glow(canvas, x + unit * 0.07, ground - unit * 0.11, 0.32, canvas.mood.light, 0.9);
      person(canvas, x, ground, 0.24);
    },
  ])();
  // Keeps a gap of 16% of the width on either side of the motif, which the large front trees would
  // otherwise cover.
  const isClearing = (place: number) => Math.abs(place - x) < width * 0.16;
  // In the clearing the ground is put at twice the height, so trees planted there fall below the
  // sheet and cannot be seen.
  const front = (place: number) => (isClearing(place) ? height * 2 : hill(place) + height * 0.05);
  pines(canvas, front, 0.62, 0.16, 0);
}

export function fields(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.62);
  sun(canvas, 0.5, 0.085);
  cloud(canvas, width * (focus - 0.3), height * 0.24, 0.34, mood.sky[2], 0.45);
  cloud(canvas, width * (focus + 0.32), height * 0.16, 0.28, mood.sky[2], 0.4);
  ridge(canvas, 0.6, 0.04, 0.45, 0.5);
  const earth = css(mix(haze(canvas, 0.45), mood.light, 0.25));
  fade(
    canvas,
    [
      [0, earth],
      [1, near(canvas)],
    ],
    0.64,
    1,
  );
  const horizon = height * 0.64;
  brush.fillStyle = css(mood.near, 0.5);
  // The furrows are 0.05 units apart at the horizon and 0.36 at the lower edge, and widen from
  // 0.012 to 0.13, so they seem to run towards one point behind the focus.
  for (let furrow = -22; furrow <= 22; furrow++) {
    const far = width * focus + furrow * unit * 0.05;
    const close = width * focus + furrow * unit * 0.36;
    brush.beginPath();
    brush.moveTo(far, horizon);
    brush.lineTo(far + unit * 0.012, horizon);
    brush.lineTo(close + unit * 0.13, height);
    brush.lineTo(close, height);
    brush.fill();
  }
  const x = width * (focus + 0.1);
  choose(canvas, [
    () => tree(canvas, x, horizon + unit * 0.03, 0.62),
    () => windmill(canvas, x, horizon + unit * 0.03, 0.5),
    () => house(canvas, x, horizon + unit * 0.02, 0.24),
  ])();
  // Placed relative to the motif and not to the focus, so the distance between the two stays at
  // 0.34 units.
  person(canvas, x - unit * 0.34, horizon + unit * 0.05, 0.13);
  birds(canvas, width * focus - unit * 0.2, height * 0.3, 7);
}

export function home(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.8);
  sun(canvas, 0.28, 0.09);
  cloud(canvas, width * (focus + 0.3), height * 0.36, 0.3, mood.sky[2], 0.4);
  ridge(canvas, 0.66, 0.06, 0.45, 0.55);
  mist(canvas, 0.74, 0.2, 0.3);
  const x = width * (focus + 0.04);
  brush.fillStyle = near(canvas);
  brush.beginPath();
  brush.moveTo(0, height * 0.98);
  // A curve does not reach its control point: halfway along it this one is at 0.785 of the height,
  // not 0.6. The house at 0.795 therefore stands slightly in the hill; changing the curve means
  // moving the house and tree too.
  brush.quadraticCurveTo(x, height * 0.6, width, height * 0.96);
  brush.lineTo(width, height);
  brush.lineTo(0, height);
  brush.fill();
  house(canvas, x, height * 0.795, 0.19);
  tree(canvas, x - unit * 0.3, height * 0.83, 0.5);
}

export function desert(canvas: Canvas) {
  const { height, unit, width, focus } = canvas;
  sky(canvas, 0.62);
  sun(canvas, 0.38, 0.1);
  ridge(canvas, 0.58, 0.05, 0.4, 0.75);
  // The crests alternate right, left and right of the focus, each shifted at random by up to 8% of
  // the width.
  const crests = [0.18, -0.2, 0.18].map(
    (aside) => width * (focus + aside + between(canvas, -0.08, 0.08)),
  );
  for (const [dune, crest] of crests.entries()) {
    // Gives tops at 0.6, 0.725 and 0.85 of the height, each dune covering the foot of the one
    // before.
    const top = (0.6 + dune * 0.125) * height;
    drawDune(canvas, crest, top, [0.56, 0.32, 0.08][dune] ?? 0);
    // Only the middle dune carries a motif. It is painted before the last dune, which can hide its
    // lower parts.
    if (dune !== 1) continue;
    choose(canvas, [
      () => {
        // Each walker is 0.07 units further left and a little lower than the one before, so the
        // line follows the slope down from the crest.
        for (let walker = 0; walker < 6; walker++) {
          const ground = top + height * (0.004 + walker * 0.0055);
          person(canvas, crest - unit * (0.02 + walker * 0.07), ground, 0.095, 0.02);
        }
      },
      () => tree(canvas, crest, top + height * 0.015, 0.4),
      () => {
        stamp(canvas, "watchtower", crest, top, 0.33, near(canvas));
        person(canvas, crest - unit * 0.16, top + height * 0.014, 0.1);
      },
    ])();
  }
}

/** Draws a dune with a sunlit and a shadowed side. */
function drawDune(canvas: Canvas, x: number, top: number, distance: number) {
  const { brush, width, height, unit, mood } = canvas;
  const foot = top + height * 0.13;
  brush.save();
  brush.fillStyle = css(haze(canvas, distance));
  brush.beginPath();
  brush.moveTo(0, foot);
  brush.bezierCurveTo(x - width * 0.4, foot - height * 0.02, x - width * 0.16, top, x, top);
  brush.bezierCurveTo(
    x + width * 0.12,
    top + height * 0.02,
    x + width * 0.4,
    foot - height * 0.03,
    width,
    foot,
  );
  brush.lineTo(width, height);
  brush.lineTo(0, height);
  brush.fill();
  // Keeps the light inside the outline just filled, so the lit side may be drawn roughly, up to
  // the edges of the sheet. Only the restore at the end lifts the clip.
  brush.clip();
  // Far dunes take more of the light: the share is about 0.41 at a distance of 0.56 and 0.26 at
  // 0.08.
  const lit = mix(haze(canvas, distance + 0.35), mood.light, 0.24 + distance * 0.3);
  brush.fillStyle = ramp(
    canvas,
    [0, top, 0, top + height * 0.3],
    [
      [0, css(lit, 0.95)],
      [1, css(lit, 0)],
    ],
  );
  brush.beginPath();
  brush.moveTo(x, top);
  // This winding line from the crest to the lower edge parts shadow on the left from light on the
  // right.
  brush.bezierCurveTo(
    x + unit * 0.1,
    top + height * 0.06,
    x - unit * 0.18,
    top + height * 0.12,
    x + unit * 0.04,
    height,
  );
  brush.lineTo(width, height);
  brush.lineTo(width, top);
  brush.fill();
  brush.restore();
}

export function snow(canvas: Canvas) {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.7);
  sun(canvas, 0.26, 0.07);
  const white = mix(mood.sky[2], [255, 255, 255], 0.55);
  // A copy with whitened colours that still shares the brush and the generators. Only the nearer
  // ridges use it; pines and houses get the original canvas and stay dark against the snow.
  const wintry: Canvas = {
    ...canvas,
    mood: { ...mood, near: mix(mood.sky[1], white, 0.35), sky: [mood.sky[0], white, white] },
  };
  pines(canvas, ridge(canvas, 0.6, 0.06, 0.5, 0.55), 0.16, 0.04, 0.5);
  mist(canvas, 0.68, 0.24, 0.4);
  pines(canvas, ridge(wintry, 0.72, 0.035, 0.42, 0.5), 0.24, 0.16, 0.2);
  const ground = ridge(wintry, 0.82, 0.025, 0.4, 0.85);
  // The largest house comes last, so it stands in front of the two beside it.
  for (const [place, size] of [
    [-0.25, 0.1],
    [0.24, 0.12],
    [0, 0.16],
  ] as const) {
    const x = width * focus + place * unit;
    house(canvas, x, ground(x) + height * 0.02, size);
  }
  // The number grows with the shape of the sheet, so the fall looks equally dense: 130 flakes on a
  // square and 260 at twice the width.
  for (let flake = 0; flake < 130 * (width / height); flake++) {
    const [x, y] = [between(canvas, 0, width), between(canvas, 0, height)];
    const size = unit * between(canvas, 0.0015, 0.0062);
    disc(canvas, x, y, size, css([255, 255, 255], between(canvas, 0.3, 0.9)));
  }
}

export function storm(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.75);
  for (let layer = 0; layer < 12; layer++) {
    const color = mix(mood.sky[0], [0, 0, 0], between(canvas, 0, 0.5));
    cloud(
      canvas,
      between(canvas, 0, width),
      height * between(canvas, 0.02, 0.36),
      0.42,
      color,
      0.6,
    );
  }
  const x = width * (focus + 0.12);
  glow(canvas, x, height * 0.4, 0.8, mood.light, 0.55);
  // `strike` sets only the line width, so colour and joins have to be set before it is called.
  brush.strokeStyle = css(mix(mood.light, [255, 255, 255], 0.6));
  brush.lineJoin = "round";
  // The bolt ends at about 0.68 of the height and the ridge painted next starts around there, so
  // the hill hides its end.
  strike(canvas, x, height * 0.2, unit * 0.009);
  ridge(canvas, 0.68, 0.04, 0.45, 0.4);
  const field = ridge(canvas, 0.84, 0.03, 0.4, 0.04);
  const place = width * (focus - 0.14);
  house(canvas, place, field(place) + height * 0.01, 0.13);
  tree(canvas, place + unit * 0.2, field(place) + height * 0.04, 0.34);
}

/** Draws a lightning: a jagged line that splits on its way to the ground. */
function strike(canvas: Canvas, startX: number, startY: number, thick: number) {
  const { brush, height, unit } = canvas;
  // Forks are gathered first and drawn after the main line is stroked. A nested call starts a new
  // path and changes the line width, which would spoil a line still being built.
  const forks: [number, number][] = [];
  let [x, y] = [startX, startY];
  brush.lineWidth = thick;
  brush.beginPath();
  brush.moveTo(x, y);
  // Each step goes down by at least 0.02 units, so the loop comes to an end. The last step may
  // overshoot the limit.
  while (y < height * 0.68) {
    x += between(canvas, -0.05, 0.05) * unit;
    y += between(canvas, 0.02, 0.07) * unit;
    brush.lineTo(x, y);
    // Only the main bolt can split: it starts at 0.009 units, and a fork has half of that, 0.0045,
    // which is below the limit. This also ends the recursion.
    if (thick > unit * 0.006 && canvas.random() > 0.8) forks.push([x, y]);
  }
  brush.stroke();
  for (const [forkX, forkY] of forks) strike(canvas, forkX, forkY, thick * 0.5);
}
