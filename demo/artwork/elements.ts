/*
 * Paints the pieces of a scene, such as sky, hills, buildings and trees, straight onto a Canvas.
 * Later calls cover earlier ones, so a scene is built from far to near, and water must follow
 * whatever it is to mirror. The Light from sun can be passed to water, and the height function
 * from ridge tells pines where to stand. Chance comes from the canvas's random sequence, so an
 * added, dropped or reordered draw changes the picture after it. For single things such as a tree
 * or a house, x and ground are pixels and size is a fraction of unit.
 */
import { between, type Canvas, disc, fade, glow, haze, shape, skylineOf } from "./canvas";
import { type Color, css, mix } from "./moods";

/** Where the sun or the moon stands. */
export interface Light {
  /**
   * Both places are in pixels, unlike the fraction of the height that sun takes.
   */
  x: number;
  y: number;
}

export function sky(canvas: Canvas, horizon: number) {
  const [zenith, middle, low] = canvas.mood.sky;
  // Stops must lie between 0 and 1, hence the limit on the horizon. A horizon of 0.5 puts the
  // colours at 0, 0.3 and 0.5, and the lowest one fills the rest.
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
  // The count follows the picture's proportions, not its pixels: at density 1 a 16:9 picture gets
  // 196 stars and a 2:3 one 73.
  const count = Math.round((width / height) * 110 * density);
  for (let star = 0; star < count; star++) {
    const size = unit * between(canvas, 0.0008, 0.0026);
    const y = between(canvas, 0, depth);
    // Stars fade towards the bottom of their area, where they keep 30% of their strength.
    disc(
      canvas,
      between(canvas, 0, width),
      y * height,
      size,
      css(mood.light, between(canvas, 0.25, 0.95) * (1 - (y / depth) * 0.7)),
    );
  }
}

export function sun(canvas: Canvas, y: number, size: number): Light {
  const { width, height, unit, focus, mood } = canvas;
  const light = { x: (focus + between(canvas, -0.05, 0.05)) * width, y: y * height };
  // glow multiplies its radius by unit itself, while disc expects pixels. The wide, faint halo
  // comes first and the disc last, so that its edge stays sharp.
  glow(canvas, light.x, light.y, size * 8, mix(mood.light, mood.sky[2], 0.4), 0.55);
  glow(canvas, light.x, light.y, size * 3, mood.light, 0.6);
  disc(canvas, light.x, light.y, size * unit, css(mood.light));
  return light;
}

export function mist(canvas: Canvas, y: number, thickness: number, strength: number) {
  const color = mix(canvas.mood.sky[2], canvas.mood.light, 0.3);
  // The band is strongest at 60% of its thickness, so a little below y: with y 0.6 and thickness
  // 0.2 it spans 0.5 to 0.7 and peaks at 0.62.
  fade(
    canvas,
    [
      [0, css(color, 0)],
      [0.6, css(color, strength)],
      [1, css(color, 0)],
    ],
    y - thickness / 2,
    y + thickness / 2,
  );
}

/** One range of hills or mountains; gives the height of its line at a place. */
export function ridge(
  canvas: Canvas,
  y: number,
  size: number,
  roughness: number,
  distance: number,
) {
  const { width, height } = canvas;
  const line = skylineOf(canvas, roughness);
  // Takes and gives pixels, though y and size are fractions of the height. Callers get this same
  // function, so what they place on the ridge meets the drawn line.
  const at = (x: number) => (y + line(x / width) * size) * height;
  // Rounding up keeps the points at most 3 pixels apart, and the last one falls exactly on the
  // right edge: a width of 1000 gives 334 steps.
  const steps = Math.ceil(width / 3);
  const points = Array.from({ length: steps + 1 }, (_, step) => {
    const x = (step / steps) * width;
    return [x, at(x)] as const;
  });
  const { brush } = canvas;
  const gradient = brush.createLinearGradient(
    0,
    (y - size) * height,
    0,
    Math.min(1, y + size * 2 + 0.15) * height,
  );
  gradient.addColorStop(0, css(haze(canvas, distance)));
  // The foot of a range is hazier than its crest, as if mist lay in the valley; 1 is the limit
  // because it already stands for the horizon.
  gradient.addColorStop(1, css(haze(canvas, Math.min(1, distance + 0.22))));
  brush.fillStyle = gradient;
  brush.beginPath();
  // The outline runs through both lower corners, so the range covers everything below its line.
  // Nearer ranges must therefore be drawn later.
  brush.moveTo(0, height);
  for (const [x, place] of points) brush.lineTo(x, place);
  brush.lineTo(width, height);
  brush.fill();
  return at;
}

export function pine(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const tall = size * canvas.unit;
  const tiers = 5;
  for (let tier = 0; tier < tiers; tier++) {
    // Tiers start 0.172 of the height apart but are 0.3 high, so they overlap without gaps. The
    // lowest one ends just above the ground and is the widest, 0.24 to each side.
    const top = ground - tall + (tier / tiers) * tall * 0.86;
    const half = tall * (0.06 + 0.045 * tier);
    shape(
      canvas,
      [
        [x, top],
        [x + half, top + tall * 0.3],
        [x - half, top + tall * 0.3],
      ],
      color,
    );
  }
  // The trunk reaches below the ground line, so that no gap shows on a slope.
  shape(
    canvas,
    [
      [x - tall * 0.02, ground - tall * 0.1],
      [x + tall * 0.02, ground - tall * 0.1],
      [x + tall * 0.02, ground + tall * 0.05],
      [x - tall * 0.02, ground + tall * 0.05],
    ],
    color,
  );
}

export function pines(
  canvas: Canvas,
  at: (x: number) => number,
  size: number,
  gap: number,
  distance: number,
) {
  const color = css(haze(canvas, distance));
  // The row begins and ends outside the picture, so trees may be cut by its edges and the function
  // at must accept such places too. The gap must be above 0, or x would never advance.
  for (
    let x = -canvas.unit * 0.1;
    x < canvas.width * 1.05;
    x += canvas.unit * between(canvas, gap * 0.5, gap * 1.5)
  ) {
    pine(canvas, x, at(x) + canvas.unit * 0.01, between(canvas, size * 0.6, size * 1.25), color);
  }
}

/** A town's towers with some windows lit. */
export function towers(
  canvas: Canvas,
  ground: number,
  size: number,
  distance: number,
  lit: number,
) {
  const { brush, width, height, unit, mood, focus } = canvas;
  const color = haze(canvas, distance);
  for (let x = -0.05 * unit; x < width; ) {
    const wide = between(canvas, 0.05, 0.13) * unit * (1.15 - distance * 0.5);
    // 1 at the main subject, falling to 0 at two thirds of the width from it. It raises the
    // greatest possible height from 0.8 to 1.25 of size, so the town peaks around the focus.
    const closeness = 1 - Math.min(1, Math.abs(x / width - focus) * 1.5);
    const tall = between(canvas, 0.35, 0.8 + closeness * 0.45) * size * unit;
    const top = ground * height - tall;
    brush.fillStyle = css(color);
    // The wall runs down to the picture's lower edge, not just to the ground line.
    brush.fillRect(x, top, wide, height - top);
    if (canvas.random() > 0.72)
      brush.fillRect(x + wide * 0.46, top - tall * 0.16, Math.max(1, wide * 0.05), tall * 0.16);
    const cell = Math.max(3, unit * 0.0135);
    brush.fillStyle = css(mood.light);
    // The share of lit windows is lit: at 0.3 about three in ten are painted. With 0 the loop is
    // skipped and uses up no random numbers.
    for (let row = top + cell; lit > 0 && row < ground * height - cell; row += cell * 1.5) {
      for (let column = x + cell * 0.7; column < x + wide - cell * 0.9; column += cell * 1.25) {
        if (canvas.random() > lit) continue;
        brush.globalAlpha = between(canvas, 0.35, 0.95);
        brush.fillRect(column, row, cell * 0.6, cell * 0.8);
      }
    }
    // The windows changed the brush's opacity, which would otherwise make the next tower
    // translucent.
    brush.globalAlpha = 1;
    // Neighbours may overlap slightly or leave a narrow gap.
    x += wide + between(canvas, -0.006, 0.012) * unit;
  }
}

/** Still water below a shore: what stands above it, mirrored and darker, and the light's road on it. */
export function water(canvas: Canvas, shore: number, light: Light) {
  const { brush, width, height, unit, mood } = canvas;
  const top = shore * height;
  brush.save();
  brush.beginPath();
  brush.rect(0, top, width, height - top);
  brush.clip();
  // Together the two steps move a row y to 2 * top - y: with the shore at 600, row 500 lands on
  // 700. The clip keeps the mirrored picture off everything above the shore.
  brush.translate(0, top * 2);
  brush.scale(1, -1);
  brush.filter = `blur(${Math.max(1, unit * 0.006)}px)`;
  brush.drawImage(brush.canvas, 0, 0);
  // Ends the clip, the mirroring and the blur before the tint and the glints are painted.
  brush.restore();
  fade(
    canvas,
    [
      [0, css(mood.near, 0.22)],
      [1, css(mood.near, 0.86)],
    ],
    shore,
    1,
  );
  for (let y = top + 2; y < height; y += unit * 0.0095) {
    const depth = (y - top) / (height - top);
    // The road of light widens from 0.03 of unit at the shore to 0.19 at the lower edge, while its
    // glints grow fainter.
    const reach = unit * (0.03 + depth * 0.16);
    for (let glint = 0; glint < 4; glint++) {
      const long = reach * between(canvas, 0.15, 0.8);
      brush.fillStyle = css(mood.light, between(canvas, 0.1, 0.62) * (1 - depth * 0.7));
      brush.fillRect(
        light.x + between(canvas, -1, 1) * reach - long / 2,
        y,
        long,
        Math.max(1, unit * 0.0028 * (1 + depth)),
      );
    }
  }
}

/** Half of an outline, from the neck to the feet: how far out, and how high. */
const FIGURE = [
  [0.035, 0.87],
  [0.05, 0.84],
  [0.115, 0.82],
  [0.135, 0.76],
  [0.145, 0.47],
  [0.105, 0.46],
  [0.1, 0.02],
  [0.105, 0],
  [0.03, 0],
  [0.012, 0.42],
] as const;

/** Somebody, seen from behind. */
export function person(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const tall = size * canvas.unit;
  const place =
    (side: number) =>
    ([out, up]: (typeof FIGURE)[number]) =>
      [x + side * out * tall, ground - up * tall] as const;
  // The head's top is exactly at the full height (0.925 + 0.075), and its lower edge overlaps the
  // neck.
  disc(canvas, x, ground - tall * 0.925, tall * 0.075, color);
  // The left half runs from neck to feet and the right half back up, so the outline does not cross
  // itself.
  shape(canvas, [...FIGURE.map(place(-1)), ...FIGURE.map(place(1)).reverse()], color);
}

/** A house with warm windows. */
export function house(canvas: Canvas, x: number, ground: number, size: number, color: Color) {
  const { brush, unit, mood } = canvas;
  const wide = size * unit;
  const wall = wide * 0.55;
  const roof = ground - wall - wide * 0.42;
  glow(canvas, x, ground - wall * 0.5, size * 1.6, mood.light, 0.28);
  brush.fillStyle = css(color);
  // The walls go a little below the ground, so that the house does not hover on a slope.
  brush.fillRect(x - wide / 2, ground - wall, wide, wall + wide * 0.1);
  // The chimney's foot ends inside the roof, which is painted over it in the same colour.
  brush.fillRect(x + wide * 0.22, roof + wide * 0.02, wide * 0.11, wide * 0.3);
  // The eaves reach one pixel into the walls, which prevents a fine seam between the two shapes.
  shape(
    canvas,
    [
      [x - wide * 0.6, ground - wall + 1],
      [x, roof],
      [x + wide * 0.6, ground - wall + 1],
    ],
    css(color),
  );
  brush.fillStyle = css(mix(mood.light, [255, 190, 90], 0.45));
  for (const place of [-0.3, 0.14]) {
    brush.fillRect(x + place * wide, ground - wall * 0.74, wide * 0.17, wide * 0.2);
  }
  brush.fillStyle = css(color);
  // A thin bar in the wall's colour divides each window into two panes.
  for (const place of [-0.3, 0.14]) {
    brush.fillRect(x + (place + 0.078) * wide, ground - wall * 0.74, wide * 0.016, wide * 0.2);
  }
}

/** A bare tree, grown branch by branch. */
export function tree(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const { brush, unit } = canvas;
  brush.strokeStyle = color;
  brush.lineCap = "round";
  const grow = (fromX: number, fromY: number, angle: number, long: number, thick: number) => {
    const toX = fromX + Math.cos(angle) * long;
    const toY = fromY + Math.sin(angle) * long;
    brush.lineWidth = thick;
    brush.beginPath();
    brush.moveTo(fromX, fromY);
    brush.lineTo(toX, toY);
    brush.stroke();
    // Thickness shrinks to 0.68 at each fork, which bounds the recursion. A trunk 25 pixels thick
    // allows nine forks in a row, and branches that become too short end sooner.
    if (thick < 0.8 || long < unit * 0.008) return;
    for (const side of [-1, 1]) {
      grow(
        toX,
        toY,
        angle + side * between(canvas, 0.2, 0.62),
        long * between(canvas, 0.68, 0.86),
        thick * 0.68,
      );
    }
  };
  // Heights grow downwards on a canvas, so minus a quarter turn points up.
  grow(
    x,
    ground,
    -Math.PI / 2 + between(canvas, -0.08, 0.08),
    size * unit * 0.26,
    size * unit * 0.05,
  );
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
  brush.save();
  brush.filter = `blur(${unit * size * 0.06}px)`;
  for (let puff = 0; puff < 9; puff++) {
    // Puffs near the middle may rise by up to 0.35 of the size, those at the ends hardly at all,
    // which gives a domed top over a flatter base.
    const place = between(canvas, -1, 1);
    brush.fillStyle = css(color, strength * between(canvas, 0.4, 1));
    brush.beginPath();
    brush.ellipse(
      x + place * size * unit,
      y - (1 - Math.abs(place)) * size * unit * between(canvas, 0, 0.35),
      size * unit * between(canvas, 0.25, 0.5),
      size * unit * between(canvas, 0.12, 0.24),
      0,
      0,
      Math.PI * 2,
    );
    brush.fill();
  }
  brush.restore();
}

export function birds(canvas: Canvas, x: number, y: number, count: number) {
  const { brush, unit, mood } = canvas;
  brush.strokeStyle = css(mood.near, 0.8);
  brush.lineWidth = Math.max(1, unit * 0.0032);
  for (let bird = 0; bird < count; bird++) {
    const size = unit * between(canvas, 0.01, 0.022);
    // This is the point where the two wings meet, not a corner of the bird.
    const [left, top] = [
      x + between(canvas, -0.22, 0.22) * unit,
      y + between(canvas, -0.07, 0.07) * unit,
    ];
    brush.beginPath();
    brush.moveTo(left - size, top - size * 0.35);
    brush.quadraticCurveTo(left - size * 0.4, top - size * 0.55, left, top);
    brush.quadraticCurveTo(left + size * 0.4, top - size * 0.55, left + size, top - size * 0.35);
    brush.stroke();
  }
}

export function sail(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const tall = size * canvas.unit;
  shape(
    canvas,
    [
      [x - tall * 0.3, ground - tall * 0.1],
      [x + tall * 0.36, ground - tall * 0.12],
      [x + tall * 0.24, ground],
      [x - tall * 0.2, ground],
    ],
    color,
  );
  shape(
    canvas,
    [
      [x, ground - tall],
      [x + tall * 0.3, ground - tall * 0.17],
      [x, ground - tall * 0.15],
    ],
    color,
  );
  // This sail ends a little to the left of the other one; in one colour they would merge without
  // the gap.
  shape(
    canvas,
    [
      [x - tall * 0.02, ground - tall * 0.9],
      [x - tall * 0.02, ground - tall * 0.17],
      [x - tall * 0.25, ground - tall * 0.19],
    ],
    color,
  );
}

export function lighthouse(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const { brush, unit, mood } = canvas;
  const tall = size * unit;
  shape(
    canvas,
    [
      [x - tall * 0.8, ground + tall * 0.18],
      [x - tall * 0.4, ground - tall * 0.06],
      [x + tall * 0.06, ground - tall * 0.18],
      [x + tall * 0.46, ground - tall * 0.06],
      [x + tall * 1.1, ground + tall * 0.18],
    ],
    color,
  );
  shape(
    canvas,
    [
      [x - tall * 0.1, ground],
      [x - tall * 0.065, ground - tall * 0.95],
      [x + tall * 0.065, ground - tall * 0.95],
      [x + tall * 0.1, ground],
    ],
    color,
  );
  // The gallery and the roof set no colour, so they use the fill the brush already holds. They
  // must come before the lamp, which changes it.
  brush.fillRect(x - tall * 0.1, ground - tall, tall * 0.2, tall * 0.04);
  brush.fillRect(x - tall * 0.055, ground - tall * 1.19, tall * 0.11, tall * 0.1);
  disc(canvas, x, ground - tall * 1.06, tall * 0.048, css(mood.light));
  glow(canvas, x, ground - tall * 1.06, size * 0.9, mood.light, 0.8);
}

export function windmill(canvas: Canvas, x: number, ground: number, size: number, color: string) {
  const { brush, unit } = canvas;
  const tall = size * unit;
  shape(
    canvas,
    [
      [x - tall * 0.17, ground],
      [x - tall * 0.1, ground - tall * 0.68],
      [x, ground - tall * 0.8],
      [x + tall * 0.1, ground - tall * 0.68],
      [x + tall * 0.17, ground],
    ],
    color,
  );
  // One turn serves all four blades. Its range, about 11 to 69 degrees, keeps them from standing
  // exactly upright or level.
  const turn = between(canvas, 0.2, 1.2);
  brush.strokeStyle = color;
  for (let blade = 0; blade < 4; blade++) {
    const angle = turn + (blade * Math.PI) / 2;
    const [toX, toY] = [
      x + Math.cos(angle) * tall * 0.5,
      ground - tall * 0.68 + Math.sin(angle) * tall * 0.5,
    ];
    brush.lineWidth = tall * 0.02;
    brush.beginPath();
    brush.moveTo(x, ground - tall * 0.68);
    brush.lineTo(toX, toY);
    brush.stroke();
    brush.lineWidth = tall * 0.075;
    // Other drawings, such as tree, leave round ends on the brush, which would lengthen a line
    // this broad.
    brush.lineCap = "butt";
    brush.beginPath();
    // The broad part starts away from the hub and lies to one side of the thin arm, like the cloth
    // on a real blade.
    brush.moveTo(
      x + Math.cos(angle + 0.1) * tall * 0.14,
      ground - tall * 0.68 + Math.sin(angle + 0.1) * tall * 0.14,
    );
    brush.lineTo(toX - Math.sin(angle) * tall * 0.03, toY + Math.cos(angle) * tall * 0.03);
    brush.stroke();
  }
}

/** A tent that is lit from within. */
export function tent(canvas: Canvas, x: number, ground: number, size: number) {
  const { unit, mood } = canvas;
  // The size is half of the tent's width.
  const half = size * unit;
  const warm = mix(mood.light, [255, 170, 70], 0.6);
  glow(canvas, x, ground - half * 0.5, size * 3, warm, 0.7);
  shape(
    canvas,
    [
      [x - half, ground],
      [x, ground - half * 1.15],
      [x + half, ground],
    ],
    css(warm),
  );
  // A darker strip from the peak to the ground, painted over the lit side, suggests the entrance.
  shape(
    canvas,
    [
      [x, ground - half * 1.15],
      [x + half * 0.3, ground],
      [x - half * 0.12, ground],
    ],
    css(mix(warm, mood.near, 0.55)),
  );
}
