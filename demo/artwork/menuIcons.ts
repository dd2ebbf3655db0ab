/*
 * Builds the icons of a phone's menus from short lists of parts. The helpers box, arc, path and
 * cut return functions that paint on a grid of 24 points; icon sets the scale, color and line
 * style and runs the parts in order, and all adds a suffix to the names. Parts rely on the style
 * that icon has set, and a cut must follow the shapes it pierces, since it erases only what is
 * already there.
 */
import { SUN } from "@sunvale/config/service/colors";
import { type Draw, stroke } from "./controlIcons";
import type { Emblem } from "./emblem";

/** Points; icons are drawn on a square of this size. */
const GRID = 24;
/** Phones have up to three pixels per point. */
const PIXELS = 3;

const box =
  (x: number, y: number, width: number, height: number, radius: number, isFilled = false): Draw =>
  (brush) => {
    brush.beginPath();
    brush.roundRect(x, y, width, height, radius);
    if (isFilled) brush.fill();
    // Filled boxes get the outline too, so that they are as large as open ones.
    brush.stroke();
  };

const arc =
  (x: number, y: number, radius: number, from = 0, to = Math.PI * 2, isFilled = false): Draw =>
  (brush) => {
    brush.beginPath();
    brush.arc(x, y, radius, from, to);
    // Unlike in box, a filled arc has no outline, so its radius is exact.
    if (isFilled) brush.fill();
    else brush.stroke();
  };

/** Makes a shape transparent, so that the background shows there. */
const cut =
  (...parts: Draw[]): Draw =>
  (brush) => {
    brush.save();
    // What is drawn now erases by its opacity; its color has no effect. Without the restore below,
    // later parts would erase too.
    brush.globalCompositeOperation = "destination-out";
    brush.lineWidth = 1.2;
    for (const part of parts) part(brush);
    brush.restore();
  };

const path =
  (outline: string, isFilled = false): Draw =>
  (brush) => {
    const shape = new Path2D(outline);
    if (isFilled) brush.fill(shape);
    brush.stroke(shape);
  };

const HOUSE = "M4.5 10.5 12 4l7.5 6.5v8a1.5 1.5 0 0 1-1.5 1.5H6a1.5 1.5 0 0 1-1.5-1.5z";
const HEART =
  "M12 19.8C7 16 3.6 13 3.6 9.3 3.6 6.8 5.5 5 7.8 5c1.7 0 3.3 1 4.2 2.7C12.9 6 14.5 5 16.2 5c2.3 0 4.2 1.8 4.2 4.3 0 3.7-3.4 6.7-8.4 10.5z";
const STAR = "M12 3.8l2.5 5.2 5.7.8-4.1 4 1 5.7-5.1-2.7-5.1 2.7 1-5.7-4.1-4 5.7-.8z";

const perforations = [8, 16].flatMap((x) => [stroke([x, 5], [x, 19])]);
/**
 * Beside the perforation lines, these divide each edge of the film, 14 points high, into three
 * nearly equal fields of 4.7, 4.6 and 4.7.
 */
const ticks = [9.7, 14.3].flatMap((y) => [stroke([3.5, y], [8, y]), stroke([16, y], [20.5, y])]);
const squares = (isFilled: boolean) =>
  [4, 13.5].flatMap((x) => [4, 13.5].map((y) => box(x, y, 6.5, 6.5, 1.8, isFilled)));
const waves = [5.3, 9.2].flatMap((radius) => [
  arc(12, 12, radius, -0.8, 0.8),
  arc(12, 12, radius, Math.PI - 0.8, Math.PI + 0.8),
]);

const PLAIN = {
  home: [path(HOUSE), stroke([12, 20], [12, 15])],
  films: [box(3.5, 5, 17, 14, 2.5), ...perforations, ...ticks],
  entertainment: [
    box(3.5, 9.5, 17, 10.5, 2.5),
    stroke([6, 6.3], [18, 6.3]),
    stroke([9, 3.2], [15, 3.2]),
  ],
  live: [arc(12, 12, 2, 0, Math.PI * 2, true), ...waves],
  genres: squares(false),
  week: [path(STAR)],
  titles: [6.5, 12, 17.5].flatMap((y) => [stroke([4.5, y], [4.6, y]), stroke([9, y], [19.5, y])]),
  favourites: [path(HEART)],
  account: [arc(12, 8, 3.8), path("M4.8 20c.6-3.9 3.5-6 7.2-6s6.600 2.100 7.200 6")],
  about: [arc(12, 12, 8.3), stroke([12, 11.5], [12, 16]), stroke([12, 8], [12, 8.1])],
  search: [arc(10.8, 10.8, 6.3), stroke([15.6, 15.6], [20, 20])],
  menu: [7, 12, 17].map((y) => stroke([4, y], [20, y])),
  clear: [stroke([6.5, 6.5], [17.5, 17.5]), stroke([17.5, 6.5], [6.5, 17.5])],
  back: [stroke([14.5, 5], [7.5, 12], [14.5, 19])],
} satisfies Record<string, Draw[]>;

/** The icon of a tab whose section is open. */
const CHOSEN = {
  home: [path(HOUSE, true), cut(stroke([12, 20], [12, 15]))],
  films: [box(3.5, 5, 17, 14, 2.5, true), cut(...perforations, ...ticks)],
  entertainment: [
    box(3.5, 9.5, 17, 10.5, 2.5, true),
    stroke([6, 6.3], [18, 6.3]),
    stroke([9, 3.2], [15, 3.2]),
  ],
  live: [arc(12, 12, 3, 0, Math.PI * 2, true), ...waves],
  genres: squares(true),
} satisfies Partial<Record<keyof typeof PLAIN, Draw[]>>;

const icon = (parts: Draw[], color: string, width = GRID, height = GRID, opacity = 1): Emblem => ({
  width: width * PIXELS,
  height: height * PIXELS,
  draw(brush) {
    // The scale comes first, so that the shift below counts in points. An area of 44 by 44 shifts
    // the icon by 10 points, that is 30 pixels, which centres it.
    brush.scale(PIXELS, PIXELS);
    brush.translate((width - GRID) / 2, (height - GRID) / 2);
    Object.assign(brush, { fillStyle: color, strokeStyle: color, lineWidth: 1.7 });
    Object.assign(brush, { lineCap: "round", lineJoin: "round" });
    for (const part of parts) part(brush);
    // Applied to the finished icon, since crossing translucent lines would be visible.
    brush.globalCompositeOperation = "destination-in";
    // Only the opacity counts here, not the black. This mode clears whatever the rectangle leaves
    // out, so it reaches beyond the canvas on all sides; after the shift, a canvas 44 points wide
    // begins at -10.
    brush.fillStyle = `rgba(0, 0, 0, ${opacity})`;
    brush.fillRect(-width, -height, width * 3, height * 3);
  },
});

/**
 * The suffix keeps the keys apart, as "favourites" is both a row and a button. The type of names
 * admits only those that have a drawing.
 */
const all = <Name extends string>(
  drawings: Record<Name, Draw[]>,
  names: readonly Name[],
  suffix: string,
  make: (parts: Draw[]) => Emblem,
) => names.map((name) => [`${name}${suffix}`, make(drawings[name])] as const);

/**
 * Each tab must be in PLAIN and in CHOSEN, since both are drawn from this list.
 */
const TABS = ["home", "films", "entertainment", "live", "genres"] as const;
const ROWS = ["home", "genres", "week", "titles", "favourites", "account", "about"] as const;
const BUTTONS = ["search", "favourites", "account", "menu", "back", "clear"] as const;

/** The icons of a phone's menus, in the sizes in which they are shown. */
export const MENU_ICONS: Record<string, Emblem> = Object.fromEntries([
  ...all(PLAIN, TABS, "Tab", (parts) => icon(parts, "#ffffff", GRID, GRID, 0.72)),
  ...all(CHOSEN, TABS, "TabSelected", (parts) => icon(parts, SUN)),
  ...all(PLAIN, ROWS, "Row", (parts) => icon(parts, "#ffffff", 44, 44)),
  ...all(PLAIN, BUTTONS, "Button", (parts) => icon(parts, "#ffffff", 38, 44)),
]);
