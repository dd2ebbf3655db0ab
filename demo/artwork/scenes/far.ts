/*
 * Paints open views of sea, deep water, space and sky, from back to front, since later shapes
 * cover earlier ones. Each exported function fills the background first, then adds lights and
 * distant shapes, and ends with nearer things. Positions are shares of width and height around the
 * focus, while sizes are mostly shares of `unit`, which keeps shapes in proportion on wide and
 * tall sheets. Random values come from generators carried by the canvas, so adding, removing or
 * moving a draw changes what follows it.
 */
import { between, type Canvas, choose, disc, fade, glow, haze, near, ramp, stamp } from "../canvas";
import { birds, cloud, ridge, sky, stars, sun, water } from "../landscape";
import { css, mix } from "../moods";
import { lamp, lighthouse, person } from "../things";

export function sea(canvas: Canvas) {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.62);
  // The result of `sun` is handed to `water` below, so the sun has to be painted first.
  const light = sun(canvas, between(canvas, 0.3, 0.56), between(canvas, 0.06, 0.11));
  cloud(canvas, width * (focus - 0.3), height * 0.3, 0.3, mood.sky[1], 0.35);
  cloud(canvas, width * (focus + 0.28), height * 0.22, 0.26, mood.sky[0], 0.3);
  water(canvas, 0.62, light);
  const [x, ground] = [width * (focus + 0.17), height * 0.64];
  // `choose` hands back one of these functions and the call at the end runs it, so just one motif
  // is painted. The two lighthouses differ only in size.
  choose(canvas, [
    () => lighthouse(canvas, x, ground, 0.31),
    () => lighthouse(canvas, x, ground, 0.24),
    () => {
      stamp(canvas, "sail", x, ground + unit * 0.08, 0.42, near(canvas));
      // The second sail is smaller, higher and hazier than the first, which places it far behind.
      stamp(canvas, "sail", x - unit * 0.55, ground, 0.12, css(haze(canvas, 0.3)));
    },
    () => {
      stamp(canvas, "pier", x, ground + unit * 0.06, 1, near(canvas));
      person(canvas, x - unit * 0.04, ground + unit * 0.062, 0.2);
    },
  ])();
  birds(canvas, width * focus - unit * 0.25, height * 0.4, 4);
}

export function deep(canvas: Canvas) {
  const { width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(middle, low, 0.5))],
    [0.45, css(middle)],
    [1, css(mix(zenith, [0, 0, 0], 0.4))],
  ]);
  sunbeams(canvas);
  const [x, y] = [width * focus, height * 0.42];
  // The whale fills two of the three places and the submarine one.
  choose(canvas, [
    () => whale(canvas, x, y),
    () => whale(canvas, x, y),
    () => {
      stamp(canvas, "submarine", x, y, 0.3, css(haze(canvas, 0.08)));
      // The offsets are shares of the submarine's size of 0.3, so the outer windows lie 0.15 units
      // from its centre.
      for (const window of [-0.5, -0.25, 0, 0.25, 0.5]) {
        disc(canvas, x + window * unit * 0.3, y, unit * 0.015, css(lamp(canvas)));
      }
      glow(canvas, x - unit * 0.3, y, 0.5, mood.light, 0.7);
    },
  ])();
  ridge(canvas, 0.88, 0.07, 0.5, 0.12);
  // `ridge` returns a function that gives the height of its ground at any x. The diver and the
  // bubbles both use it, so they follow the random shape of the floor.
  const floor = ridge(canvas, 0.95, 0.04, 0.5, 0);
  const diver = width * (focus + 0.2);
  person(canvas, diver, floor(diver) + height * 0.005, 0.1);
  // Spreads the bubbles from 0.1 to 0.7 units above the floor; y grows downwards, so rising means
  // subtracting.
  for (let bubble = 0; bubble < 26; bubble++) {
    const left = diver + between(canvas, -0.03, 0.05) * unit;
    const top = floor(diver) - between(canvas, 0.1, 0.7) * unit;
    disc(canvas, left, top, unit * between(canvas, 0.002, 0.008), css(mood.light, 0.4));
  }
}

function whale(canvas: Canvas, x: number, y: number) {
  stamp(canvas, "whale", x, y, 0.34, css(haze(canvas, 0.1)));
  // Has to follow the body, which would cover it.
  disc(canvas, x - canvas.unit * 0.245, y, canvas.unit * 0.006, css(canvas.mood.light, 0.8));
}

function sunbeams(canvas: Canvas) {
  const { brush, width, height, unit, focus, mood } = canvas;
  brush.save();
  // Screen can only lighten, so beams grow brighter where they overlap. Saving and restoring the
  // brush keeps this mode and the blur away from the ridges and figures painted later.
  brush.globalCompositeOperation = "screen";
  brush.filter = `blur(${unit * 0.018}px)`;
  brush.fillStyle = ramp(
    canvas,
    [0, 0, 0, height * 0.85],
    [
      [0, css(mood.light, 0.42)],
      [1, css(mood.light, 0)],
    ],
  );
  for (let beam = 0; beam < 9; beam++) {
    const x = width * focus + between(canvas, -0.7, 0.7) * unit;
    brush.beginPath();
    // Starts above the sheet, so the blurred upper end of the beam stays out of sight.
    brush.moveTo(x, -10);
    brush.lineTo(x + unit * 0.06, -10);
    // Only the lower right corner varies. At -0.2 it meets the left one and the beam ends in a
    // point; at 0.5 the beam is 0.7 units wide at the bottom.
    brush.lineTo(x + unit * between(canvas, -0.2, 0.5), height);
    brush.lineTo(x - unit * 0.2, height);
    brush.fill();
  }
  brush.restore();
}

export function space(canvas: Canvas) {
  const { width, height, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(zenith, [0, 0, 0], 0.55))],
    [1, css(mix(mix(zenith, middle, 0.4), [0, 0, 0], 0.35))],
  ]);
  // The veils go down before the stars and the planet, so they tint the background without dimming
  // either.
  for (let veil = 0; veil < 7; veil++) {
    const [x, y] = [between(canvas, 0, width), between(canvas, 0, height)];
    glow(canvas, x, y, between(canvas, 0.3, 0.8), mix(middle, low, canvas.random()), 0.26);
  }
  stars(canvas, 1, 2.4);
  planet(canvas, width * (focus + 0.06), height * 0.46, between(canvas, 0.25, 0.32));
  const hill = ridge(canvas, 0.93, 0.06, 0.5, 0);
  // The figure stands on the hill's height at its own x, lowered slightly so that no gap shows
  // under the feet.
  const place = width * (focus - 0.22);
  person(canvas, place, hill(place) + height * 0.008, 0.12);
}

/**
 * Paints the ring in two halves around the body: the upper half, from pi to 2 pi, before it and
 * the lower half after it. The body thus hides the far side of the ring, and the near side crosses
 * the body.
 */
function planet(canvas: Canvas, x: number, y: number, radius: number) {
  const { brush, unit, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  const size = radius * unit;
  glow(canvas, x - size * 0.4, y - size * 0.4, radius * 2.3, mix(low, mood.light, 0.3), 0.5);
  const ring = (from: number, to: number) => {
    brush.lineWidth = size * 0.05;
    // Nine ellipses grow from 1.45 to 1.93 times the planet's size. Their opacity repeats as 0.16,
    // 0.22 and 0.28, which gives the ring its grooves.
    for (let band = 0; band < 9; band++) {
      brush.strokeStyle = css(mix(low, mood.light, band / 9), 0.16 + 0.06 * (band % 3));
      brush.beginPath();
      const [across, up] = [size * (1.45 + band * 0.06), size * (0.34 + band * 0.017)];
      brush.ellipse(x, y, across, up, -0.38, from, to);
      brush.stroke();
    }
  };
  const hasRing = choose(canvas, [true, true, false]);
  if (hasRing) ring(Math.PI, Math.PI * 2);
  // The bright centre lies up and to the left by half the size, on the side of the glow, and the
  // gradient darkens towards the opposite rim.
  const body = brush.createRadialGradient(
    x - size / 2,
    y - size / 2,
    size * 0.1,
    x,
    y,
    size * 1.08,
  );
  body.addColorStop(0, css(mood.light));
  body.addColorStop(0.3, css(low));
  body.addColorStop(0.68, css(mix(middle, zenith, 0.4)));
  body.addColorStop(1, css(mix(zenith, [0, 0, 0], 0.8)));
  brush.fillStyle = body;
  brush.beginPath();
  brush.arc(x, y, size, 0, Math.PI * 2);
  brush.fill();
  if (hasRing) ring(0, Math.PI);
}

export function balloons(canvas: Canvas) {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.85);
  sun(canvas, 0.6, 0.07);
  for (let layer = 0; layer < 4; layer++) {
    cloud(
      canvas,
      between(canvas, 0, width),
      height * between(canvas, 0.3, 0.75),
      0.3,
      mood.light,
      0.28,
    );
  }
  ridge(canvas, 0.82, 0.06, 0.5, 0.55);
  ridge(canvas, 0.92, 0.05, 0.45, 0.18);
  // Picked once and raised by one for the balloon at the side, so the two large balloons start
  // with different colours.
  const turn = choose(canvas, [0, 1, 2]);
  // The small ones come first, so the two large balloons can cover them.
  for (let far = 0; far < 4; far++) {
    const [x, y] = [between(canvas, 0.04, 0.96) * width, height * between(canvas, 0.2, 0.58)];
    balloon(canvas, x, y, between(canvas, 0.02, 0.045), far);
  }
  const aside = width * focus + unit * 0.42;
  balloon(canvas, aside, height * between(canvas, 0.22, 0.5), 0.085, turn + 1);
  const above = width * focus - unit * 0.04;
  balloon(canvas, above, height * between(canvas, 0.26, 0.36), between(canvas, 0.14, 0.19), turn);
}

/**
 * Stamps the same outline twice, first with stripes and then with translucent light and shade, so
 * the shading follows the shape exactly. `turn` shifts which colour the first stripe gets.
 */
function balloon(canvas: Canvas, x: number, y: number, radius: number, turn: number) {
  const { unit, mood } = canvas;
  const colors = [mood.sky[2], mood.sky[0], mix(mood.sky[1], mood.light, 0.5)].map((one) =>
    css(one),
  );
  // Spaces eight edges from 0 to 1 along a cosine, as on a round body seen from the side. The
  // outer stripes are about 0.05 wide and the middle one about 0.22.
  const edges = Array.from({ length: 8 }, (_, edge) => 0.5 - Math.cos((edge / 7) * Math.PI) / 2);
  // Each stripe gives two stops of one colour. Neighbours share an offset, so the colour changes
  // sharply there instead of blending.
  const stripes = edges.slice(1).flatMap((end, stripe) => {
    const color = colors[(stripe + turn) % colors.length] ?? "";
    return [
      [edges[stripe] ?? 0, color],
      [end, color],
    ] as const;
  });
  // The gradient is laid around the shape's own origin, from -100 to 100, and not around x and y.
  stamp(canvas, "balloon", x, y, radius, ramp(canvas, [-100, 0, 100, 0], stripes));
  const shade = canvas.brush.createRadialGradient(-35, -35, 0, 0, 0, 150);
  shade.addColorStop(0, css(mood.light, 0.5));
  shade.addColorStop(0.5, css(mood.near, 0));
  shade.addColorStop(1, css(mood.near, 0.6));
  stamp(canvas, "balloon", x, y, radius, shade);
  stamp(canvas, "basket", x, y, radius, near(canvas));
  // Only the balloon above the focus, at 0.14 or more, passes this test; the others stay at 0.085
  // or less.
  if (radius > 0.1) glow(canvas, x, y + radius * unit * 1.4, 0.06, lamp(canvas), 0.8);
}
