import { between, type Canvas, choose, disc, fade, glow, haze, shape } from "./canvas";
import {
  birds,
  cloud,
  house,
  lighthouse,
  mist,
  person,
  pines,
  ridge,
  sail,
  sky,
  stars,
  sun,
  tent,
  towers,
  tree,
  water,
  windmill,
} from "./elements";
import { css, mix } from "./moods";

type Scene = (canvas: Canvas) => void;

const near = ({ mood }: Canvas) => css(mood.near);

const peaks: Scene = (canvas) => {
  const { width, height, focus } = canvas;
  sky(canvas, 0.72);
  sun(canvas, between(canvas, 0.2, 0.34), 0.055);
  ridge(canvas, 0.46, 0.17, 0.55, 0.72);
  mist(canvas, 0.6, 0.24, 0.35);
  ridge(canvas, 0.58, 0.13, 0.52, 0.48);
  mist(canvas, 0.74, 0.22, 0.28);
  const hill = ridge(canvas, 0.74, 0.08, 0.48, 0.2);
  pines(canvas, hill, 0.13, 0.05, 0.16);
  const last = ridge(canvas, 0.9, 0.05, 0.42, 0);
  const x = (focus - 0.1) * width;
  choose(canvas, [
    () => person(canvas, x, last(x) + height * 0.006, 0.16, near(canvas)),
    () => tent(canvas, x, last(x) + height * 0.01, 0.075),
    () => house(canvas, x, last(x) + height * 0.02, 0.14, canvas.mood.near),
  ])();
  birds(canvas, focus * width, height * 0.36, 6);
};

const city: Scene = (canvas) => {
  sky(canvas, 0.78);
  const light = sun(canvas, between(canvas, 0.2, 0.36), between(canvas, 0.07, 0.13));
  towers(canvas, 0.8, between(canvas, 0.45, 0.62), 0.62, 0);
  mist(canvas, 0.68, 0.3, 0.3);
  towers(canvas, 0.8, 0.5, 0.34, 0.2);
  if (choose(canvas, [true, true, false])) {
    towers(canvas, 0.8, 0.36, 0.06, 0.4);
    water(canvas, 0.8, light);
    return;
  }
  const { brush, width, height, unit, focus } = canvas;
  brush.fillStyle = near(canvas);
  brush.fillRect(0, height * 0.8, width, height * 0.2);
  brush.fillRect(width * focus - unit * 0.6, height * 0.74, unit * 0.13, unit * 0.1);
  brush.fillRect(width * focus + unit * 0.44, height * 0.71, unit * 0.08, unit * 0.12);
  person(canvas, width * focus, height * 0.806, 0.26, near(canvas));
};

const sea: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.62);
  const light = sun(canvas, between(canvas, 0.3, 0.56), between(canvas, 0.06, 0.11));
  cloud(canvas, width * (focus - 0.3), height * 0.3, 0.3, mood.sky[1], 0.35);
  cloud(canvas, width * (focus + 0.28), height * 0.22, 0.26, mood.sky[0], 0.3);
  water(canvas, 0.62, light);
  const [x, ground, color] = [width * (focus + 0.17), height * 0.64, near(canvas)];
  choose(canvas, [
    () => lighthouse(canvas, x, ground, 0.31, color),
    () => lighthouse(canvas, x, ground, 0.24, color),
    () => {
      sail(canvas, x, ground + unit * 0.08, 0.42, color);
      sail(canvas, x - unit * 0.55, ground, 0.12, css(haze(canvas, 0.3)));
    },
    () => {
      brush.fillStyle = color;
      brush.fillRect(x - unit * 0.12, ground + unit * 0.06, width, unit * 0.022);
      for (let post = 0; post < 9; post++) {
        brush.fillRect(
          x + unit * (post * 0.13 - 0.1),
          ground + unit * 0.05,
          unit * 0.014,
          unit * 0.16,
        );
      }
      person(canvas, x - unit * 0.04, ground + unit * 0.062, 0.2, color);
    },
  ])();
  birds(canvas, width * focus - unit * 0.25, height * 0.4, 4);
};

const forest: Scene = (canvas) => {
  const { width, height, unit, focus } = canvas;
  sky(canvas, 0.8);
  sun(canvas, 0.42, 0.06);
  for (const [y, size, gap, distance] of [
    [0.6, 0.34, 0.045, 0.78],
    [0.7, 0.44, 0.06, 0.52],
    [0.82, 0.56, 0.1, 0.28],
  ] as const) {
    pines(canvas, ridge(canvas, y, 0.03, 0.45, distance), size, gap, distance);
    mist(canvas, y + 0.06, 0.3, 0.26);
  }
  const ground = ridge(canvas, 0.9, 0.02, 0.4, 0.03);
  const x = width * focus;
  choose(canvas, [
    () => house(canvas, x, ground(x) + height * 0.02, 0.19, canvas.mood.near),
    () => tent(canvas, x, ground(x) + height * 0.02, 0.1),
    () => {
      glow(canvas, x + unit * 0.07, ground(x) - unit * 0.09, 0.32, canvas.mood.light, 0.9);
      person(canvas, x, ground(x) + height * 0.02, 0.24, near(canvas));
    },
  ])();
  pines(
    canvas,
    (place) => (Math.abs(place - x) < width * 0.16 ? height * 1.6 : ground(place) + height * 0.05),
    0.62,
    0.16,
    0,
  );
};

const space: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(zenith, [0, 0, 0], 0.55))],
    [1, css(mix(mix(zenith, middle, 0.4), [0, 0, 0], 0.35))],
  ]);
  for (let veil = 0; veil < 7; veil++) {
    glow(
      canvas,
      between(canvas, 0, width),
      between(canvas, 0, height),
      between(canvas, 0.3, 0.8),
      mix(middle, low, canvas.random()),
      0.26,
    );
  }
  stars(canvas, 1, 2.4);
  const [x, y, size] = [width * (focus + 0.06), height * 0.46, unit * between(canvas, 0.25, 0.32)];
  glow(canvas, x - size * 0.4, y - size * 0.4, (size / unit) * 2.3, mix(low, mood.light, 0.3), 0.5);
  const body = brush.createRadialGradient(
    x - size * 0.5,
    y - size * 0.5,
    size * 0.1,
    x,
    y,
    size * 1.08,
  );
  body.addColorStop(0, css(mood.light));
  body.addColorStop(0.3, css(low));
  body.addColorStop(0.68, css(mix(middle, zenith, 0.4)));
  body.addColorStop(1, css(mix(zenith, [0, 0, 0], 0.8)));
  const ring = (from: number, to: number) => {
    brush.save();
    brush.translate(x, y);
    brush.rotate(-0.38);
    for (let step = 0; step < 9; step++) {
      brush.strokeStyle = css(mix(low, mood.light, step / 9), 0.16 + 0.06 * (step % 3));
      brush.lineWidth = size * 0.05;
      brush.beginPath();
      brush.ellipse(0, 0, size * (1.45 + step * 0.06), size * (0.34 + step * 0.017), 0, from, to);
      brush.stroke();
    }
    brush.restore();
  };
  const ringed = choose(canvas, [true, true, false]);
  if (ringed) ring(Math.PI, Math.PI * 2);
  brush.fillStyle = body;
  brush.beginPath();
  brush.arc(x, y, size, 0, Math.PI * 2);
  brush.fill();
  if (ringed) ring(0, Math.PI);
  const hill = ridge(canvas, 0.93, 0.06, 0.5, 0);
  const place = width * (focus - 0.22);
  person(canvas, place, hill(place) + height * 0.008, 0.12, near(canvas));
};

const desert: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.62);
  sun(canvas, 0.38, 0.1);
  ridge(canvas, 0.58, 0.05, 0.4, 0.75);
  for (const [dune, distance] of [0.56, 0.32, 0.08].entries()) {
    const top = (0.6 + dune * 0.125) * height;
    const crest = width * (focus + (dune % 2 ? -0.2 : 0.18) + between(canvas, -0.08, 0.08));
    const dark = css(haze(canvas, distance));
    const far = top + height * 0.13;
    brush.save();
    brush.fillStyle = dark;
    brush.beginPath();
    brush.moveTo(0, far);
    brush.bezierCurveTo(
      crest - width * 0.4,
      far - height * 0.02,
      crest - width * 0.16,
      top,
      crest,
      top,
    );
    brush.bezierCurveTo(
      crest + width * 0.12,
      top + height * 0.02,
      crest + width * 0.4,
      far - height * 0.03,
      width,
      far,
    );
    brush.lineTo(width, height);
    brush.lineTo(0, height);
    brush.fill();
    brush.clip();
    const lit = mix(haze(canvas, distance + 0.35), mood.light, 0.4 - dune * 0.08);
    const slope = brush.createLinearGradient(0, top, 0, top + height * 0.3);
    slope.addColorStop(0, css(lit, 0.95));
    slope.addColorStop(1, css(lit, 0));
    brush.fillStyle = slope;
    brush.beginPath();
    brush.moveTo(crest, top);
    brush.bezierCurveTo(
      crest + unit * 0.1,
      top + height * 0.06,
      crest - unit * 0.18,
      top + height * 0.12,
      crest + unit * 0.04,
      height,
    );
    brush.lineTo(width, height);
    brush.lineTo(width, top);
    brush.fill();
    brush.restore();
    if (dune !== 1) continue;
    const color = css(haze(canvas, 0.02));
    choose(canvas, [
      () => {
        for (let walker = 0; walker < 6; walker++) {
          const x = crest - unit * (0.02 + walker * 0.07);
          person(canvas, x, top + height * (0.004 + walker * 0.0055), 0.095, color);
        }
      },
      () => tree(canvas, crest, top + height * 0.015, 0.4, color),
      () => {
        brush.fillStyle = color;
        brush.fillRect(crest - unit * 0.04, top - unit * 0.3, unit * 0.08, unit * 0.32);
        brush.fillRect(crest - unit * 0.055, top - unit * 0.32, unit * 0.11, unit * 0.035);
        person(canvas, crest - unit * 0.16, top + height * 0.014, 0.1, color);
      },
    ])();
  }
};

const road: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.6);
  sun(canvas, 0.5, 0.07);
  ridge(canvas, 0.54, 0.07, 0.5, 0.6);
  const horizon = height * 0.6;
  fade(
    canvas,
    [
      [0, css(haze(canvas, 0.35))],
      [1, css(mood.near)],
    ],
    0.6,
    1,
  );
  const x = width * focus;
  shape(
    canvas,
    [
      [x - unit * 0.006, horizon],
      [x + unit * 0.006, horizon],
      [x + unit * 0.75, height],
      [x - unit * 0.75, height],
    ],
    css(mix(mood.near, [0, 0, 0], 0.35)),
  );
  for (let dash = 0; dash < 9; dash++) {
    const [from, to] = [(dash / 9) ** 2.2, ((dash + 0.5) / 9) ** 2.2].map(
      (share) => horizon + share * (height - horizon),
    );
    if (from === undefined || to === undefined) continue;
    const half = (place: number) => ((place - horizon) / (height - horizon)) * unit * 0.012 + 0.4;
    shape(
      canvas,
      [
        [x - half(from), from],
        [x + half(from), from],
        [x + half(to), to],
        [x - half(to), to],
      ],
      css(mood.light, 0.85),
    );
  }
  for (const side of [-1, 1]) {
    for (let pole = 1; pole < 6; pole++) {
      const depth = (pole / 5) ** 2.4;
      const place = x + side * (unit * 0.05 + depth * unit * 0.95);
      const foot = horizon + depth * (height - horizon) * 0.8;
      const tall = unit * (0.035 + depth * 0.62);
      brush.fillStyle = near(canvas);
      brush.fillRect(place, foot - tall, Math.max(1, unit * 0.012 * depth), tall);
      brush.fillRect(
        place - tall * 0.1,
        foot - tall * 0.94,
        tall * 0.2,
        Math.max(1, unit * 0.008 * depth),
      );
    }
  }
  for (const lamp of [-0.022, 0.022])
    glow(canvas, x + unit * (0.05 + lamp), horizon + unit * 0.05, 0.06, [255, 70, 50], 1);
};

const home: Scene = (canvas) => {
  const { brush, width, height, unit, focus } = canvas;
  sky(canvas, 0.8);
  sun(canvas, 0.28, 0.09);
  cloud(canvas, width * (focus + 0.3), height * 0.36, 0.3, canvas.mood.sky[2], 0.4);
  ridge(canvas, 0.66, 0.06, 0.45, 0.55);
  mist(canvas, 0.74, 0.2, 0.3);
  const crest = width * (focus + 0.04);
  brush.fillStyle = near(canvas);
  brush.beginPath();
  brush.moveTo(0, height * 0.98);
  brush.quadraticCurveTo(crest, height * 0.6, width, height * 0.96);
  brush.lineTo(width, height);
  brush.lineTo(0, height);
  brush.fill();
  house(canvas, crest, height * 0.795, 0.19, canvas.mood.near);
  tree(canvas, crest - unit * 0.3, height * 0.83, 0.5, near(canvas));
};

const stage: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  for (let x = 0; x < width; ) {
    const fold = between(canvas, 0.035, 0.075) * unit;
    const cloth = brush.createLinearGradient(x, 0, x + fold, 0);
    cloth.addColorStop(0, css(mix(zenith, [0, 0, 0], 0.35)));
    cloth.addColorStop(0.5, css(mix(middle, low, 0.2)));
    cloth.addColorStop(1, css(mix(zenith, [0, 0, 0], 0.45)));
    brush.fillStyle = cloth;
    brush.fillRect(x, 0, fold + 1, height);
    x += fold;
  }
  fade(canvas, [
    [0, css(zenith, 0.75)],
    [0.4, css(zenith, 0.1)],
    [1, css(mood.near, 0.5)],
  ]);
  const x = width * focus;
  const floor = height * 0.8;
  fade(
    canvas,
    [
      [0, css(mix(mood.near, low, 0.22))],
      [1, css(mood.near)],
    ],
    0.8,
    1,
  );
  brush.save();
  brush.globalCompositeOperation = "screen";
  brush.filter = `blur(${unit * 0.012}px)`;
  for (const [lean, strength] of [
    [-0.5, 0.3],
    [0, 0.6],
    [0.5, 0.3],
  ] as const) {
    const beam = brush.createLinearGradient(0, 0, 0, floor);
    beam.addColorStop(0, css(mood.light, strength));
    beam.addColorStop(1, css(mood.light, strength * 0.16));
    brush.fillStyle = beam;
    brush.beginPath();
    brush.moveTo(x + lean * unit - unit * 0.02, -unit * 0.05);
    brush.lineTo(x + lean * unit + unit * 0.02, -unit * 0.05);
    brush.lineTo(x + unit * 0.22, floor + unit * 0.02);
    brush.lineTo(x - unit * 0.22, floor + unit * 0.02);
    brush.fill();
  }
  brush.fillStyle = css(mood.light, 0.5);
  brush.beginPath();
  brush.ellipse(x, floor + unit * 0.03, unit * 0.26, unit * 0.04, 0, 0, Math.PI * 2);
  brush.fill();
  brush.restore();
  const ink = near(canvas);
  choose(canvas, [
    () => {
      person(canvas, x, floor + unit * 0.035, 0.4, ink);
      brush.fillRect(x + unit * 0.11, floor - unit * 0.27, unit * 0.007, unit * 0.3);
      disc(canvas, x + unit * 0.113, floor - unit * 0.285, unit * 0.016, ink);
    },
    () => {
      person(canvas, x - unit * 0.09, floor + unit * 0.035, 0.37, ink);
      person(canvas, x + unit * 0.09, floor + unit * 0.035, 0.34, ink);
    },
    () => {
      brush.fillStyle = ink;
      brush.fillRect(x - unit * 0.07, floor - unit * 0.1, unit * 0.14, unit * 0.018);
      brush.fillRect(x - unit * 0.07, floor - unit * 0.26, unit * 0.013, unit * 0.3);
      for (const leg of [-0.07, 0.057])
        brush.fillRect(x + leg * unit, floor - unit * 0.1, unit * 0.013, unit * 0.14);
      brush.fillRect(x - unit * 0.07, floor - unit * 0.25, unit * 0.012, unit * 0.01);
      brush.fillRect(x - unit * 0.072, floor - unit * 0.265, unit * 0.018, unit * 0.16);
    },
  ])();
  for (let head = 0; head < width / (unit * 0.1); head++) {
    const place = head * unit * 0.1 + between(canvas, -0.01, 0.01) * unit;
    disc(
      canvas,
      place,
      height * 0.985 + between(canvas, -0.01, 0.015) * unit,
      unit * 0.045,
      css(mix(mood.near, [0, 0, 0], 0.4)),
    );
  }
};

const rain: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(zenith, [0, 0, 0], 0.4))],
    [0.7, css(mix(zenith, middle, 0.6))],
    [1, css(mood.near)],
  ]);
  towers(canvas, 0.76, 0.75, 0.2, 0.08);
  brush.save();
  brush.globalCompositeOperation = "screen";
  for (let lamp = 0; lamp < 46; lamp++) {
    const color = [mood.light, low, mix(low, [255, 170, 60], 0.6), middle][lamp % 4] ?? low;
    const size = unit * between(canvas, 0.015, 0.062);
    const [x, y] = [between(canvas, 0, width), height * between(canvas, 0.16, 0.76)];
    disc(canvas, x, y, size, css(color, between(canvas, 0.12, 0.42)));
    brush.fillStyle = css(color, 0.07);
    brush.fillRect(x - size * 0.7, height * 0.8, size * 1.4, height * between(canvas, 0.05, 0.2));
  }
  brush.restore();
  const [x, ground] = [width * focus, height * 0.86];
  glow(canvas, x, ground - unit * 0.2, 0.5, low, 0.5);
  person(canvas, x, ground, 0.34, near(canvas));
  if (choose(canvas, [true, false])) person(canvas, x + unit * 0.115, ground, 0.31, near(canvas));
  brush.fillStyle = near(canvas);
  brush.beginPath();
  brush.arc(x + unit * 0.02, ground - unit * 0.33, unit * 0.15, Math.PI, Math.PI * 2);
  brush.fill();
  brush.fillRect(x + unit * 0.066, ground - unit * 0.34, unit * 0.006, unit * 0.16);
  brush.strokeStyle = css(mood.light, 0.2);
  brush.lineWidth = Math.max(0.8, unit * 0.002);
  for (let drop = 0; drop < 190 * (width / height); drop++) {
    const [left, top, long] = [
      between(canvas, 0, width),
      between(canvas, 0, height),
      between(canvas, 0.02, 0.06) * unit,
    ];
    brush.beginPath();
    brush.moveTo(left, top);
    brush.lineTo(left - long * 0.16, top + long);
    brush.stroke();
  }
};

const storm: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.75);
  for (let layer = 0; layer < 12; layer++) {
    cloud(
      canvas,
      between(canvas, 0, width),
      height * between(canvas, 0.02, 0.36),
      0.42,
      mix(mood.sky[0], [0, 0, 0], between(canvas, 0, 0.5)),
      0.6,
    );
  }
  const x = width * (focus + 0.12);
  glow(canvas, x, height * 0.4, 0.8, mood.light, 0.55);
  const strike = (startX: number, startY: number, thick: number) => {
    let [left, top] = [startX, startY];
    brush.lineWidth = thick;
    brush.beginPath();
    brush.moveTo(left, top);
    while (top < height * 0.68) {
      left += between(canvas, -0.05, 0.05) * unit;
      top += between(canvas, 0.02, 0.07) * unit;
      brush.lineTo(left, top);
      if (thick > unit * 0.006 && canvas.random() > 0.8) {
        brush.stroke();
        strike(left, top, thick * 0.5);
        brush.lineWidth = thick;
        brush.beginPath();
        brush.moveTo(left, top);
      }
    }
    brush.stroke();
  };
  brush.strokeStyle = css(mix(mood.light, [255, 255, 255], 0.6));
  brush.lineJoin = "round";
  strike(x, height * 0.2, unit * 0.009);
  ridge(canvas, 0.68, 0.04, 0.45, 0.4);
  const field = ridge(canvas, 0.84, 0.03, 0.4, 0.04);
  const place = width * (focus - 0.14);
  house(canvas, place, field(place) + height * 0.02, 0.13, mood.near);
  tree(canvas, place + unit * 0.2, field(place) + height * 0.04, 0.34, near(canvas));
};

const balloons: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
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
  const fly = (x: number, y: number, size: number, turn: number) => {
    const colors = [mood.sky[2], mood.sky[0], mix(mood.sky[1], mood.light, 0.5)];
    brush.save();
    brush.beginPath();
    brush.moveTo(x, y + size * 1.35);
    brush.bezierCurveTo(x - size * 0.3, y + size * 0.95, x - size, y + size * 0.55, x - size, y);
    brush.arc(x, y, size, Math.PI, Math.PI * 2);
    brush.bezierCurveTo(
      x + size,
      y + size * 0.55,
      x + size * 0.3,
      y + size * 0.95,
      x,
      y + size * 1.35,
    );
    brush.clip();
    for (let stripe = 0; stripe < 7; stripe++) {
      brush.fillStyle = css(colors[(stripe + turn) % 3] ?? mood.light);
      const [from, to] = [stripe, stripe + 1].map(
        (edge) => x - size * Math.cos((edge / 7) * Math.PI),
      );
      if (from !== undefined && to !== undefined)
        brush.fillRect(from, y - size, to - from + 0.5, size * 2.4);
    }
    const shade = brush.createRadialGradient(x - size * 0.35, y - size * 0.35, 0, x, y, size * 1.5);
    shade.addColorStop(0, css(mood.light, 0.5));
    shade.addColorStop(0.5, css(mood.near, 0));
    shade.addColorStop(1, css(mood.near, 0.6));
    brush.fillStyle = shade;
    brush.fillRect(x - size, y - size, size * 2, size * 2.4);
    brush.restore();
    brush.fillStyle = near(canvas);
    brush.fillRect(x - size * 0.15, y + size * 1.6, size * 0.3, size * 0.2);
    brush.fillRect(x - size * 0.13, y + size * 1.3, size * 0.015 + 0.6, size * 0.32);
    brush.fillRect(x + size * 0.12, y + size * 1.3, size * 0.015 + 0.6, size * 0.32);
  };
  const turn = Math.floor(between(canvas, 0, 3));
  for (let far = 0; far < between(canvas, 1, 6); far++) {
    fly(
      between(canvas, 0.04, 0.96) * width,
      height * between(canvas, 0.2, 0.58),
      unit * between(canvas, 0.02, 0.045),
      far,
    );
  }
  fly(width * focus + unit * 0.42, height * between(canvas, 0.22, 0.5), unit * 0.085, turn + 1);
  fly(
    width * focus - unit * 0.04,
    height * between(canvas, 0.26, 0.36),
    unit * between(canvas, 0.14, 0.19),
    turn,
  );
};

const whale: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [x, y, size] = [width * focus, height * 0.42, unit * 0.34];
  brush.fillStyle = css(haze(canvas, 0.1));
  brush.beginPath();
  brush.moveTo(x - size, y + size * 0.02);
  brush.bezierCurveTo(
    x - size * 0.8,
    y - size * 0.34,
    x,
    y - size * 0.36,
    x + size * 0.62,
    y - size * 0.04,
  );
  brush.quadraticCurveTo(x + size * 0.86, y + size * 0.02, x + size * 1.16, y - size * 0.26);
  brush.quadraticCurveTo(x + size * 1.1, y + size * 0.02, x + size * 1.22, y + size * 0.2);
  brush.quadraticCurveTo(x + size * 0.9, y + size * 0.1, x + size * 0.6, y + size * 0.1);
  brush.bezierCurveTo(
    x,
    y + size * 0.3,
    x - size * 0.7,
    y + size * 0.28,
    x - size,
    y + size * 0.02,
  );
  brush.fill();
  shape(
    canvas,
    [
      [x - size * 0.35, y + size * 0.17],
      [x - size * 0.02, y + size * 0.5],
      [x - size * 0.1, y + size * 0.14],
    ],
    css(haze(canvas, 0.06)),
  );
  disc(canvas, x - size * 0.72, y - size * 0.02, size * 0.018, css(mood.light, 0.8));
};

const submarine: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [x, y, size] = [width * focus, height * 0.44, unit * 0.3];
  brush.fillStyle = css(haze(canvas, 0.08));
  brush.beginPath();
  brush.ellipse(x, y, size, size * 0.22, 0, 0, Math.PI * 2);
  brush.fill();
  brush.fillRect(x - size * 0.2, y - size * 0.42, size * 0.4, size * 0.3);
  brush.fillRect(x + size * 0.04, y - size * 0.62, size * 0.035, size * 0.24);
  shape(
    canvas,
    [
      [x + size * 0.84, y],
      [x + size * 1.14, y - size * 0.24],
      [x + size * 1.14, y + size * 0.24],
    ],
    css(haze(canvas, 0.08)),
  );
  const warm = mix(mood.light, [255, 200, 90], 0.6);
  for (const window of [-0.5, -0.25, 0, 0.25, 0.5])
    disc(canvas, x + window * size, y - size * 0.02, size * 0.05, css(warm));
  glow(canvas, x - size, y, 0.5, mood.light, 0.7);
};

const deep: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  const [zenith, middle, low] = mood.sky;
  fade(canvas, [
    [0, css(mix(middle, low, 0.5))],
    [0.45, css(middle)],
    [1, css(mix(zenith, [0, 0, 0], 0.4))],
  ]);
  brush.save();
  brush.globalCompositeOperation = "screen";
  brush.filter = `blur(${unit * 0.018}px)`;
  for (let ray = 0; ray < 9; ray++) {
    const x = width * focus + between(canvas, -0.7, 0.7) * unit;
    const beam = brush.createLinearGradient(0, 0, 0, height * 0.85);
    beam.addColorStop(0, css(mood.light, 0.42));
    beam.addColorStop(1, css(mood.light, 0));
    brush.fillStyle = beam;
    brush.beginPath();
    brush.moveTo(x, -10);
    brush.lineTo(x + unit * 0.06, -10);
    brush.lineTo(x + unit * between(canvas, -0.2, 0.5), height);
    brush.lineTo(x - unit * 0.2, height);
    brush.fill();
  }
  brush.restore();
  choose(canvas, [whale, whale, submarine])(canvas);
  ridge(canvas, 0.88, 0.07, 0.5, 0.12);
  const floor = ridge(canvas, 0.95, 0.04, 0.5, 0);
  const diver = width * (focus + 0.2);
  person(canvas, diver, floor(diver) + height * 0.005, 0.1, near(canvas));
  for (let bubble = 0; bubble < 26; bubble++) {
    disc(
      canvas,
      diver + between(canvas, -0.03, 0.05) * unit,
      floor(diver) - unit * between(canvas, 0.1, 0.7),
      unit * between(canvas, 0.002, 0.008),
      css(mood.light, 0.4),
    );
  }
};

const snow: Scene = (canvas) => {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.7);
  sun(canvas, 0.26, 0.07);
  const white = mix(mood.sky[2], [255, 255, 255], 0.55);
  const wintry: Canvas = {
    ...canvas,
    mood: { ...mood, near: mix(mood.sky[1], white, 0.35), sky: [mood.sky[0], white, white] },
  };
  pines(canvas, ridge(canvas, 0.6, 0.06, 0.5, 0.55), 0.16, 0.04, 0.5);
  mist(canvas, 0.68, 0.24, 0.4);
  pines(canvas, ridge(wintry, 0.72, 0.035, 0.42, 0.5), 0.24, 0.16, 0.2);
  const ground = ridge(wintry, 0.82, 0.025, 0.4, 0.85);
  for (const [place, size] of [
    [-0.17, 0.1],
    [0.16, 0.12],
    [0, 0.16],
  ] as const) {
    const x = width * focus + place * unit * 1.5;
    house(canvas, x, ground(x) + height * 0.03, size, mood.near);
  }
  for (let flake = 0; flake < 130 * (width / height); flake++) {
    disc(
      canvas,
      between(canvas, 0, width),
      between(canvas, 0, height),
      unit * between(canvas, 0.0015, 0.0062),
      css([255, 255, 255], between(canvas, 0.3, 0.9)),
    );
  }
};

const fields: Scene = (canvas) => {
  const { width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.62);
  sun(canvas, 0.5, 0.085);
  cloud(canvas, width * (focus - 0.3), height * 0.24, 0.34, mood.sky[2], 0.45);
  cloud(canvas, width * (focus + 0.32), height * 0.16, 0.28, mood.sky[2], 0.4);
  ridge(canvas, 0.6, 0.04, 0.45, 0.5);
  fade(
    canvas,
    [
      [0, css(mix(haze(canvas, 0.45), mood.light, 0.25))],
      [1, css(mood.near)],
    ],
    0.64,
    1,
  );
  const horizon = height * 0.64;
  for (let furrow = -22; furrow <= 22; furrow++) {
    const [from, to] = [width * focus + furrow * unit * 0.05, width * focus + furrow * unit * 0.36];
    shape(
      canvas,
      [
        [from, horizon],
        [from + unit * 0.012, horizon],
        [to + unit * 0.13, height],
        [to, height],
      ],
      css(mood.near, 0.5),
    );
  }
  const x = width * (focus + 0.1);
  choose(canvas, [
    () => tree(canvas, x, horizon + unit * 0.03, 0.62, near(canvas)),
    () => windmill(canvas, x, horizon + unit * 0.03, 0.5, near(canvas)),
    () => house(canvas, x, horizon + unit * 0.04, 0.24, mood.near),
  ])();
  person(canvas, x - unit * 0.34, horizon + unit * 0.05, 0.13, near(canvas));
  birds(canvas, width * focus - unit * 0.2, height * 0.3, 7);
};

const train: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.7);
  sun(canvas, 0.3, 0.08);
  ridge(canvas, 0.5, 0.14, 0.54, 0.66);
  mist(canvas, 0.62, 0.26, 0.4);
  pines(canvas, ridge(canvas, 0.74, 0.07, 0.5, 0.42), 0.12, 0.05, 0.38);
  const deck = height * 0.62;
  const arch = unit * 0.2;
  brush.fillStyle = css(haze(canvas, 0.08));
  brush.fillRect(0, deck, width, unit * 0.035);
  for (let x = -arch * 0.4; x < width + arch; x += arch) {
    brush.beginPath();
    brush.rect(x - arch / 2, deck, arch, height);
    brush.moveTo(x + arch * 0.36, height);
    brush.lineTo(x + arch * 0.36, deck + arch * 0.6);
    brush.arc(x, deck + arch * 0.6, arch * 0.36, 0, Math.PI, true);
    brush.lineTo(x - arch * 0.36, height);
    brush.fill("evenodd");
  }
  const engine = width * focus + unit * 0.42;
  for (let puff = 0; puff < 9; puff++) {
    cloud(
      canvas,
      engine - unit * (0.03 + puff * 0.1),
      deck - unit * (0.13 + puff * 0.014),
      0.05 + puff * 0.014,
      mood.light,
      0.42 - puff * 0.035,
    );
  }
  for (let carriage = 0; carriage < 6; carriage++) {
    const left = engine - unit * 0.19 * (carriage + 1);
    brush.fillStyle = near(canvas);
    brush.fillRect(left, deck - unit * 0.075, unit * 0.18, unit * 0.072);
    if (carriage === 0)
      brush.fillRect(left + unit * 0.14, deck - unit * 0.105, unit * 0.016, unit * 0.04);
    brush.fillStyle = css(mix(mood.light, [255, 200, 110], 0.5));
    for (let window = 0; window < 5 && carriage > 0; window++)
      brush.fillRect(
        left + unit * (0.014 + window * 0.032),
        deck - unit * 0.058,
        unit * 0.021,
        unit * 0.024,
      );
  }
  glow(canvas, engine, deck - unit * 0.03, 0.2, mood.light, 0.8);
  mist(canvas, 0.94, 0.3, 0.3);
};

const harbour: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.66);
  const light = sun(canvas, 0.34, 0.07);
  towers(canvas, 0.66, 0.26, 0.45, 0.18);
  brush.strokeStyle = near(canvas);
  for (let boat = 0; boat < 5; boat++) {
    const x = width * focus + (boat - 2) * unit * 0.27 + between(canvas, -0.04, 0.04) * unit;
    const [size, ground] = [unit * between(canvas, 0.07, 0.11), height * 0.665];
    shape(
      canvas,
      [
        [x - size, ground - size * 0.36],
        [x + size * 1.15, ground - size * 0.42],
        [x + size * 0.8, ground],
        [x - size * 0.75, ground],
      ],
      near(canvas),
    );
    brush.lineWidth = Math.max(1, unit * 0.005);
    brush.beginPath();
    brush.moveTo(x, ground - size * 0.3);
    brush.lineTo(x, ground - size * 3.1);
    brush.stroke();
    brush.lineWidth = Math.max(0.6, unit * 0.0016);
    brush.beginPath();
    brush.moveTo(x - size, ground - size * 0.36);
    brush.lineTo(x, ground - size * 3.05);
    brush.lineTo(x + size * 1.1, ground - size * 0.42);
    brush.stroke();
    disc(canvas, x, ground - size * 2.1, unit * 0.008, css(mix(mood.light, [255, 190, 90], 0.5)));
    glow(canvas, x, ground - size * 2.1, 0.1, mix(mood.light, [255, 190, 90], 0.5), 0.8);
  }
  water(canvas, 0.665, light);
};

const ruins: Scene = (canvas) => {
  const { brush, width, height, unit, focus, mood } = canvas;
  sky(canvas, 0.78);
  sun(canvas, 0.42, 0.12);
  ridge(canvas, 0.68, 0.07, 0.5, 0.6);
  mist(canvas, 0.76, 0.26, 0.42);
  const [x, ground] = [width * focus, height * 0.88];
  const arches = (left: number, count: number, wide: number, tall: number, distance: number) => {
    brush.fillStyle = css(haze(canvas, distance));
    for (let index = 0; index < count; index++) {
      const place = left + index * wide;
      const top = ground - tall * between(canvas, 0.82, 1.08);
      brush.beginPath();
      brush.rect(place, top, wide + 1, ground - top);
      brush.moveTo(place + wide * 0.76, ground);
      brush.lineTo(place + wide * 0.76, ground - tall * 0.5);
      brush.quadraticCurveTo(
        place + wide * 0.7,
        ground - tall * 0.72,
        place + wide * 0.5,
        ground - tall * 0.8,
      );
      brush.quadraticCurveTo(
        place + wide * 0.3,
        ground - tall * 0.72,
        place + wide * 0.24,
        ground - tall * 0.5,
      );
      brush.lineTo(place + wide * 0.24, ground);
      brush.fill("evenodd");
    }
  };
  arches(x - unit * 0.72, 9, unit * 0.16, unit * 0.3, 0.4);
  mist(canvas, 0.8, 0.2, 0.3);
  const front = choose(canvas, [2, 3, 3]);
  arches(x - front * unit * 0.14, front, unit * 0.28, unit * between(canvas, 0.5, 0.62), 0.08);
  const floor = ridge(canvas, 0.89, 0.025, 0.5, 0);
  person(canvas, x, floor(x) + unit * 0.01, 0.16, near(canvas));
  glow(canvas, x, ground - unit * 0.2, 0.34, mood.light, 0.35);
  birds(canvas, x + unit * 0.2, height * 0.24, 8);
};

export const SCENES = {
  peaks,
  city,
  sea,
  forest,
  space,
  desert,
  road,
  house: home,
  stage,
  rain,
  storm,
  balloons,
  deep,
  snow,
  fields,
  train,
  harbour,
  ruins,
} satisfies Record<string, Scene>;

export type SceneName = keyof typeof SCENES;
