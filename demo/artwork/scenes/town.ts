/*
 * Paints streets, stages and buildings from back to front, mostly as dark shapes against lit
 * backgrounds. Positions are anchored on the focus and sizes on `unit`, so a motif keeps its
 * proportions on any sheet. Where depth matters, loops run from far to near and shrink or fade the
 * distant items. Changes to blending or blur are wrapped in save and restore, because the figures
 * painted afterwards need the normal mode. `choose` picks between variants, and the call after it
 * runs the picked one.
 */
import { between, type Canvas, choose, disc, fade, glow, haze, near, ramp, stamp } from "../canvas";
import { birds, cloud, mist, ridge, sky, sun, water } from "../landscape";
import { css, mix } from "../moods";
import { lamp, person, pines, towers } from "../things";

export function city(canvas: Canvas) {
  const { brush, width, height, unit, focus } = canvas;
  sky(canvas, 0.78);
  const light = sun(canvas, between(canvas, 0.2, 0.36), between(canvas, 0.07, 0.13));
  // The rows of towers go from hazy to darker, with mist between them to set them apart.
  towers(canvas, 0.8, between(canvas, 0.45, 0.62), 0.62, 0);
  mist(canvas, 0.68, 0.3, 0.3);
  towers(canvas, 0.8, 0.5, 0.34, 0.2);
  // Two of three places lead to the water view, which adds a nearer row of towers and ends here.
  // Otherwise the view is from a dark roof with a figure on it.
  if (choose(canvas, [true, true, false])) {
    towers(canvas, 0.8, 0.36, 0.06, 0.4);
    water(canvas, 0.8, light);
    return;
  }
  brush.fillStyle = near(canvas);
  brush.fillRect(0, height * 0.8, width, height * 0.2);
  brush.fillRect(width * focus - unit * 0.6, height * 0.74, unit * 0.13, unit * 0.1);
  brush.fillRect(width * focus + unit * 0.44, height * 0.71, unit * 0.08, unit * 0.12);
  // Stands just below the roof's edge at 0.8, so the feet overlap the roof.
  person(canvas, width * focus, height * 0.806, 0.26);
}

export function harbour(canvas: Canvas) {
  const { width, height, unit, focus } = canvas;
  sky(canvas, 0.66);
  const light = sun(canvas, 0.34, 0.07);
  towers(canvas, 0.66, 0.26, 0.45, 0.18);
  for (let boat = -2; boat <= 2; boat++) {
    // Boats are 0.27 units apart and each strays by at most 0.04, so two neighbours are never
    // closer than 0.19 and keep their order.
    const x = width * focus + (boat * 0.27 + between(canvas, -0.04, 0.04)) * unit;
    const [ground, size] = [height * 0.665, between(canvas, 0.22, 0.34)];
    stamp(canvas, "boat", x, ground, size, near(canvas));
    // The lamp hangs at 0.66 of the boat's own random size, so it stays at the same place on the
    // boat.
    disc(canvas, x, ground - size * unit * 0.66, unit * 0.008, css(lamp(canvas)));
    glow(canvas, x, ground - size * unit * 0.66, 0.1, lamp(canvas), 0.8);
  }
  water(canvas, 0.665, light);
}

export function rain(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(zenith, [0, 0, 0], 0.4))],
    [0.7, css(mix(zenith, middle, 0.6))],
    [1, near(canvas)],
  ]);
  towers(canvas, 0.76, 0.75, 0.2, 0.08);
  brush.save();
  // Blurred lights add up where they overlap, because screen only lightens.
  brush.globalCompositeOperation = "screen";
  for (let spot = 0; spot < 46; spot++) {
    const color = [mood.light, low, lamp(canvas), middle][spot % 4] ?? low;
    const size = unit * between(canvas, 0.015, 0.062);
    const [x, y] = [between(canvas, 0, width), height * between(canvas, 0.16, 0.76)];
    disc(canvas, x, y, size, css(color, between(canvas, 0.12, 0.42)));
    brush.fillStyle = css(color, 0.07);
    // Repeats each light as a faint upright streak below 0.8 of the height, in the same colour and
    // column, like a reflection on wet ground.
    brush.fillRect(x - size * 0.7, height * 0.8, size * 1.4, height * between(canvas, 0.05, 0.2));
  }
  // Has to come before the people and the umbrella: dark shapes would hardly show in screen mode.
  brush.restore();
  const [x, ground] = [width * focus, height * 0.86];
  glow(canvas, x, ground - unit * 0.2, 0.5, low, 0.5);
  person(canvas, x, ground, 0.34);
  if (choose(canvas, [true, false])) person(canvas, x + unit * 0.115, ground, 0.31);
  // Painted after the people, so it covers whatever it overlaps.
  stamp(canvas, "umbrella", x + unit * 0.03, ground - unit * 0.33, 0.3, near(canvas));
  brush.fillStyle = css(mood.light, 0.2);
  // Scales the number of drops with the shape of the sheet, as a wide one needs more for the same
  // density.
  for (let drop = 0; drop < 190 * (width / height); drop++) {
    const long = between(canvas, 0.02, 0.06) * unit;
    brush.fillRect(between(canvas, 0, width), between(canvas, 0, height), unit * 0.0022, long);
  }
}

export function road(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.6);
  sun(canvas, 0.5, 0.07);
  ridge(canvas, 0.54, 0.07, 0.5, 0.6);
  fade(
    canvas,
    [
      [0, css(haze(canvas, 0.35))],
      [1, near(canvas)],
    ],
    0.6,
    1,
  );
  const [x, horizon, depth] = [width * focus, height * 0.6, height * 0.4];
  /** A strip of the road between two distances, 0 at the horizon. */
  const strip = (from: number, to: number, half: number, color: string) => {
    brush.fillStyle = color;
    brush.beginPath();
    for (const [side, far] of [
      [-1, from],
      [1, from],
      [1, to],
      [-1, to],
    ] as const) {
      // The width grows in step with the distance from the horizon, plus a small fixed part so
      // that a strip never narrows to nothing. The road, with a half of 0.75, is 0.006 units to
      // each side at the horizon and 0.756 at the lower edge.
      brush.lineTo(x + side * (far * half * unit + unit * half * 0.008), horizon + far * depth);
    }
    brush.fill();
  };
  strip(0, 1, 0.75, css(mix(mood.near, [0, 0, 0], 0.35)));
  for (let dash = 0; dash < 9; dash++) {
    // The power squeezes the dashes together near the horizon. The first ends at about 0.002 of
    // the depth, while the last runs from about 0.77 to 0.88.
    strip((dash / 9) ** 2.2, ((dash + 0.5) / 9) ** 2.2, 0.013, css(mood.light, 0.85));
  }
  for (let pole = 1; pole < 6; pole++) {
    // Uses the same kind of squeeze: the first pair of poles is at about 0.02 and the fifth at 1.
    // Place and size both follow from it, and near poles come last.
    const far = (pole / 5) ** 2.4;
    for (const side of [-1, 1]) {
      const place = x + side * unit * (0.05 + far * 0.95);
      stamp(canvas, "pole", place, horizon + far * depth * 0.8, 0.035 + far * 0.62, near(canvas));
    }
  }
  // Two red glows just right of the middle line and slightly below the horizon, like the rear
  // lamps of a car ahead.
  for (const aside of [0.028, 0.072]) {
    glow(canvas, x + unit * aside, horizon + unit * 0.05, 0.06, [255, 70, 50], 1);
  }
}

export function train(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.7);
  sun(canvas, 0.3, 0.08);
  ridge(canvas, 0.5, 0.14, 0.54, 0.66);
  mist(canvas, 0.62, 0.26, 0.4);
  pines(canvas, ridge(canvas, 0.74, 0.07, 0.5, 0.42), 0.12, 0.05, 0.38);
  const [deck, arch] = [height * 0.62, unit * 0.2];
  brush.fillStyle = css(haze(canvas, 0.08));
  brush.fillRect(0, deck, width, unit * 0.035);
  // Starts left of the sheet and runs one arch beyond the right edge, so no gap is left at either
  // side.
  for (let x = -arch * 0.4; x < width + arch; x += arch) {
    brush.beginPath();
    brush.rect(x - arch / 2, deck, arch, height);
    brush.moveTo(x + arch * 0.36, height);
    brush.lineTo(x + arch * 0.36, deck + arch * 0.6);
    brush.arc(x, deck + arch * 0.6, arch * 0.36, 0, Math.PI, true);
    brush.lineTo(x - arch * 0.36, height);
    // The block and the opening are one path, and the even-odd rule leaves the opening unpainted.
    // The landscape shows through it; the default rule could fill it, depending on the direction
    // of the lines.
    brush.fill("evenodd");
  }
  const engine = width * focus + unit * 0.42;
  // Going back from the engine, each puff is larger, higher and fainter. The last one still has a
  // strength of 0.14, so the value stays above zero.
  for (let puff = 0; puff < 9; puff++) {
    const [x, y] = [engine - unit * (0.03 + puff * 0.1), deck - unit * (0.13 + puff * 0.014)];
    cloud(canvas, x, y, 0.05 + puff * 0.014, mood.light, 0.42 - puff * 0.035);
  }
  stamp(canvas, "engine", engine - unit * 0.09, deck, 0.17, near(canvas));
  for (let carriage = 1; carriage < 7; carriage++) {
    // Carriages are spaced 0.19 units apart at a size of 0.18. The 0.09 is the engine's own
    // offset, so the train keeps together if both are changed alike.
    const x = engine - unit * (0.09 + carriage * 0.19);
    stamp(canvas, "carriage", x, deck, 0.18, near(canvas));
    // Same place and size as the carriage, so the lit windows fit onto it; they have to come
    // second.
    stamp(canvas, "carriageWindows", x, deck, 0.18, css(lamp(canvas)));
  }
  glow(canvas, engine, deck - unit * 0.03, 0.2, mood.light, 0.8);
  mist(canvas, 0.94, 0.3, 0.3);
}

export function ruins(canvas: Canvas) {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.78);
  sun(canvas, 0.42, 0.12);
  ridge(canvas, 0.68, 0.07, 0.5, 0.6);
  mist(canvas, 0.76, 0.26, 0.42);
  const x = width * focus;
  // Nine arches of 0.16 make 1.44 units, so starting 0.72 to the left centres the far row on the
  // focus.
  arches(canvas, x - unit * 0.72, 9, 0.16, 0.3, 0.4);
  mist(canvas, 0.8, 0.2, 0.3);
  const front = choose(canvas, [2, 3, 3]);
  // The start is half the row's width of 0.28 per arch, so the row is centred for either count.
  // With three arches the figure stands in the middle opening, with two in front of the pillar
  // between them.
  arches(canvas, x - front * unit * 0.14, front, 0.28, between(canvas, 0.5, 0.62), 0.08);
  const floor = ridge(canvas, 0.89, 0.025, 0.5, 0);
  person(canvas, x, floor(x) + unit * 0.01, 0.16);
  glow(canvas, x, height * 0.88 - unit * 0.2, 0.34, mood.light, 0.35);
  birds(canvas, x + unit * 0.2, height * 0.24, 8);
}

function arches(
  canvas: Canvas,
  left: number,
  count: number,
  across: number,
  up: number,
  distance: number,
) {
  const { brush, height, unit } = canvas;
  const [ground, wide, tall] = [height * 0.88, across * unit, up * unit];
  brush.fillStyle = css(haze(canvas, distance));
  for (let arch = 0; arch < count; arch++) {
    const x = left + (arch + 0.5) * wide;
    // Each arch gets its own height, which makes the upper edge ragged. The lowest is 0.82 of
    // `tall` and the opening peaks at 0.8, so the wall above it is never broken through.
    const top = ground - tall * between(canvas, 0.82, 1.08);
    brush.beginPath();
    // One pixel wider than its share, so no fine seam shows between neighbours.
    brush.rect(x - wide / 2, top, wide + 1, ground - top);
    brush.moveTo(x + wide * 0.26, ground);
    brush.lineTo(x + wide * 0.26, ground - tall * 0.5);
    brush.quadraticCurveTo(x + wide * 0.2, ground - tall * 0.72, x, ground - tall * 0.8);
    brush.quadraticCurveTo(
      x - wide * 0.2,
      ground - tall * 0.72,
      x - wide * 0.26,
      ground - tall * 0.5,
    );
    brush.lineTo(x - wide * 0.26, ground);
    // The even-odd rule cuts the opening out of the block, so what was painted behind stays
    // visible.
    brush.fill("evenodd");
  }
}

export function stage(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  const dark = css(mix(zenith, [0, 0, 0], 0.4));
  // Hangs folds of random width side by side until the sheet is covered. Each is at least 0.035
  // units wide, so the loop ends, and the last may run over the edge.
  for (let x = 0; x < width; ) {
    const fold = between(canvas, 0.035, 0.075) * unit;
    const cloth = css(mix(middle, low, 0.2));
    brush.fillStyle = ramp(
      canvas,
      [x, 0, x + fold, 0],
      [
        [0, dark],
        [0.5, cloth],
        [1, dark],
      ],
    );
    brush.fillRect(x, 0, fold + 1, height);
    x += fold;
  }
  // Dims the curtain most at the top, and has to come before the floor and the spotlights, which
  // it would otherwise darken.
  fade(canvas, [
    [0, css(zenith, 0.75)],
    [0.4, css(zenith, 0.1)],
    [1, css(mood.near, 0.5)],
  ]);
  fade(
    canvas,
    [
      [0, css(mix(mood.near, low, 0.22))],
      [1, near(canvas)],
    ],
    0.8,
    1,
  );
  // Lies a little below the upper edge of the stage floor at 0.8, so the performers stand on the
  // floor and not on its rim.
  const [x, floor] = [width * focus, height * 0.8 + unit * 0.035];
  // The light goes down before the performers, who then stand out dark against it.
  spotlights(canvas, x, floor);
  choose(canvas, [
    () => {
      person(canvas, x, floor, 0.4);
      stamp(canvas, "microphone", x + unit * 0.12, floor, 0.33, near(canvas));
    },
    () => {
      person(canvas, x - unit * 0.09, floor, 0.37);
      person(canvas, x + unit * 0.09, floor, 0.34);
    },
    () => stamp(canvas, "chair", x, floor, 0.38, near(canvas)),
  ])();
  const heads = css(mix(mood.near, [0, 0, 0], 0.4));
  // A row of heads along the lower edge, painted last because the audience is nearest to the
  // viewer. They are spaced by 0.1 units and shifted slightly so that the row looks irregular.
  for (let head = 0; head < width; head += unit * 0.1) {
    const place = head + between(canvas, -0.01, 0.01) * unit;
    disc(canvas, place, height * 0.985 + between(canvas, -0.01, 0.015) * unit, unit * 0.045, heads);
  }
}

/**
 * Three beams start at different points above the sheet and land on the same patch of floor, 0.22
 * units to each side of x. In screen mode they add up, so the place where they meet is brightest.
 */
function spotlights(canvas: Canvas, x: number, floor: number) {
  const { brush, unit, mood } = canvas;
  brush.save();
  brush.globalCompositeOperation = "screen";
  brush.filter = `blur(${unit * 0.012}px)`;
  // The middle beam is twice as strong as the outer ones. Each falls to 16% at the floor, so 0.6
  // becomes about 0.1.
  for (const [lean, strength] of [
    [-0.5, 0.3],
    [0, 0.6],
    [0.5, 0.3],
  ] as const) {
    const from = x + lean * unit;
    brush.fillStyle = ramp(
      canvas,
      [0, 0, 0, floor],
      [
        [0, css(mood.light, strength)],
        [1, css(mood.light, strength * 0.16)],
      ],
    );
    brush.beginPath();
    brush.moveTo(from - unit * 0.02, -unit * 0.05);
    brush.lineTo(from + unit * 0.02, -unit * 0.05);
    brush.lineTo(x + unit * 0.22, floor);
    brush.lineTo(x - unit * 0.22, floor);
    brush.fill();
  }
  brush.fillStyle = css(mood.light, 0.5);
  brush.beginPath();
  // The pool of light is slightly wider than the beams' feet, 0.26 against 0.22, and so covers
  // their cut lower edges.
  brush.ellipse(x, floor, unit * 0.26, unit * 0.04, 0, 0, Math.PI * 2);
  brush.fill();
  brush.restore();
}
