/*
 * Builds a table of named icons, each with a pixel size and a function that draws it. Icons are
 * lists of small drawing steps in a 40 by 40 square, paired with a format that says how large the
 * result is and how much of the square it shows. One shared wrapper sets scale, colour and line
 * style and then runs the steps in order, so the steps carry only geometry. The two badges bypass
 * that wrapper and set up the brush themselves.
 */
import { type Draw, shape, stroke } from "./controlIcons";
import type { Emblem } from "./emblem";

/** Icons are drawn on a square of this size, whatever their final size. */
const GRID = 40;

/**
 * Mirrors one bracket into the four quarters around the centre (20, 20). `at` is the distance of
 * the bend and `turn` that of the two ends. With 9 and 4 the bend lies at (29, 29) and the ends at
 * (24, 29) and (29, 24), so the brackets point outwards; with 4 and 9 they point inwards.
 */
const corners = (at: number, turn: number): Draw[] =>
  [
    [1, 1],
    [-1, 1],
    [1, -1],
    [-1, -1],
  ].map(([x = 1, y = 1]) => {
    const place = (across: number, down: number) => [20 + x * across, 20 + y * down] as const;
    return stroke(place(turn, at), place(at, at), place(at, turn));
  });

const frame: Draw = (brush) => {
  brush.beginPath();
  brush.roundRect(8, 11, 24, 18, 3.5);
  brush.stroke();
};

/**
 * Shifts before scaling so that the point (20, 21) lands on the centre (20, 20) at any size. The
 * transform is not restored, so a step listed after a padlock would be moved and scaled too; here
 * it is the sole step of its icons.
 */
const padlock =
  (size: number, isOpen = false): Draw =>
  (brush) => {
    // An open shackle sits 3.5 higher, and its right leg is left out below, so it hangs free on
    // that side.
    const top = isOpen ? 11.5 : 15;
    brush.translate(20 - 20 * size, 20 - 21 * size);
    brush.scale(size, size);
    brush.beginPath();
    brush.moveTo(15.5, 20);
    brush.arc(20, top, 4.5, Math.PI, 0);
    if (!isOpen) brush.lineTo(24.5, 20);
    brush.stroke();
    brush.beginPath();
    brush.roundRect(11.5, 19, 17, 12, 2.5);
    brush.fill();
  };

const PLAY = [shape([15, 11.5], [15, 28.5], [29, 20])];
const PAUSE = [12, 24].map((x) => shape([x, 12], [x + 4, 12], [x + 4, 28], [x, 28]));
const STOP = [shape([13, 13], [27, 13], [27, 27], [13, 27])];
const CLOSE = [stroke([12, 12], [28, 28]), stroke([28, 12], [12, 28])];

/**
 * The width of a picture in pixels, and the part of the square that it shows. Phones have up to three pixels per
 * point.
 */
const LARGE = { size: 168, shown: 30 };
/**
 * Shows the whole square at 120 / 40 = 3 pixels per unit, while the large format crops it and gets
 * 168 / 30 = 5.6.
 */
const SMALL = { size: 120, shown: GRID };

const ICONS: Record<string, [format: typeof LARGE, parts: Draw[]]> = {
  play: [LARGE, PLAY],
  pause: [LARGE, PAUSE],
  stop: [LARGE, STOP],
  forward: [LARGE, [9, 21].map((x) => shape([x, 13], [x, 27], [x + 10, 20]))],
  rewind: [LARGE, [19, 31].map((x) => shape([x, 13], [x, 27], [x - 10, 20]))],
  play_mini: [SMALL, PLAY],
  pause_mini: [SMALL, PAUSE],
  stop_mini: [SMALL, STOP],
  close: [SMALL, CLOSE],
  close_mini: [SMALL, CLOSE],
  subtitle_on: [
    SMALL,
    [
      frame,
      stroke([13, 20.5], [16, 20.5]),
      stroke([20.5, 20.5], [27, 20.5]),
      stroke([13, 24.5], [21, 24.5]),
      stroke([25.5, 24.5], [27, 24.5]),
    ],
  ],
  down: [SMALL, [stroke([11, 16], [20, 25], [29, 16])]],
  maximize: [SMALL, corners(9, 4)],
  minimize: [SMALL, corners(4, 9)],
  lock: [SMALL, [padlock(1)]],
  locked: [SMALL, [padlock(0.85)]],
  unlock: [SMALL, [padlock(0.85, true)]],
  checkmark: [SMALL, [stroke([11, 20.5], [17.5, 27], [29, 14])]],
};

/** A badge with the word cut out of it. */
const live =
  (alpha: number): Emblem["draw"] =>
  (brush) => {
    // At a scale of 3 the 114 by 60 badge measures 38 by 20 units, so the rounded rectangle fills
    // it to the edges.
    brush.scale(3, 3);
    Object.assign(brush, { fillStyle: `rgba(255, 255, 255, ${alpha})`, lineWidth: 2 });
    Object.assign(brush, { lineCap: "round", lineJoin: "round" });
    brush.beginPath();
    brush.roundRect(0, 0, 38, 20, 4);
    brush.fill();
    // From here on strokes erase instead of paint, so the letters become transparent. The badge
    // has to be filled before this switch.
    brush.globalCompositeOperation = "destination-out";
    for (const part of [
      stroke([6.5, 6], [6.5, 14], [10.5, 14]),
      stroke([14.5, 6], [14.5, 14]),
      stroke([18, 6], [21, 14], [24, 6]),
      stroke([31.5, 6], [27.8, 6], [27.8, 14], [31.5, 14]),
      stroke([27.8, 10], [31, 10]),
    ]) {
      part(brush);
    }
  };

export const PHONE_ICONS: Record<string, Emblem> = {
  ...Object.fromEntries(
    Object.entries(ICONS).map(([name, [{ size, shown }, parts]]): [string, Emblem] => [
      name,
      {
        width: size,
        height: size,
        draw(brush) {
          const color = name === "unlock" ? "#000000" : "#ffffff";
          brush.scale(size / shown, size / shown);
          // Centres the shown part: for 30 of 40 units the shift is -5, which cuts 5 units off
          // each side. It follows the scaling, so it counts in units and not in pixels.
          brush.translate((shown - GRID) / 2, (shown - GRID) / 2);
          Object.assign(brush, { fillStyle: color, strokeStyle: color, lineWidth: 2.2 });
          Object.assign(brush, { lineCap: "round", lineJoin: "round" });
          for (const part of parts) part(brush);
        },
      },
    ]),
  ),
  live: { width: 114, height: 60, draw: live(1) },
  live_gray: { width: 114, height: 60, draw: live(0.5) },
};
