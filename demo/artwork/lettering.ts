import type { Canvas } from "./canvas";
import { css, mix } from "./moods";

export interface Lettering {
  text: string;
  face: FaceName;
}

interface Face {
  font: string;
  upper: boolean;
  /** The letter spacing and line height, as fractions of the font size. */
  spacing: number;
  leading: number;
}

/** The fonts of titles, by style; each has its own package. */
export const FACES = {
  serif: { font: '400 {size}px "DM Serif Display"', upper: false, spacing: 0, leading: 1 },
  italic: {
    font: 'italic 400 {size}px "DM Serif Display"',
    upper: false,
    spacing: 0,
    leading: 0.98,
  },
  poster: { font: '400 {size}px "Bebas Neue"', upper: true, spacing: 0.02, leading: 0.9 },
  capitals: { font: '700 {size}px "Cinzel"', upper: true, spacing: 0.03, leading: 1.12 },
  wide: { font: '700 {size}px "Space Grotesk"', upper: true, spacing: 0.12, leading: 1.16 },
  round: { font: '400 {size}px "Righteous"', upper: false, spacing: 0, leading: 1.04 },
} satisfies Record<string, Face>;

export type FaceName = keyof typeof FACES;

/** Writes a title at the bottom, as large as it fits without breaking a word. */
export function letter(canvas: Canvas, { text, face }: Lettering) {
  const { brush, width, height, mood } = canvas;
  const { font, upper, spacing, leading }: Face = FACES[face];
  const words = (upper ? text.toUpperCase() : text).split(" ");
  const room = { width: width * 0.84, height: height * 0.27 };
  const set = (size: number) => {
    brush.font = font.replace("{size}", `${size}`);
    brush.letterSpacing = `${size * spacing}px`;
  };
  set(100);
  const options = linesOf(words).map((lines) => {
    const widths = lines.map((line) => brush.measureText(line).width);
    const widest = Math.max(...widths);
    const size = Math.min(
      (room.width / widest) * 100,
      room.height / (lines.length * leading),
      height * 0.125,
    );
    // Prefers lines of similar length: a short word alone looks lost above longer lines.
    return { lines, size, beauty: size * (0.7 + 0.3 * (Math.min(...widths) / widest)) };
  });
  const best = options.reduce((one, other) => (other.beauty > one.beauty ? other : one));
  set(best.size);
  brush.textAlign = "center";
  brush.textBaseline = "alphabetic";
  const bottom = height * 0.925;
  for (const [index, line] of best.lines.entries()) {
    const y = bottom - (best.lines.length - 1 - index) * best.size * leading;
    const ink = brush.createLinearGradient(0, y - best.size, 0, y);
    ink.addColorStop(0, css(mix(mood.light, [255, 255, 255], 0.75)));
    ink.addColorStop(1, css(mix(mood.light, mood.sky[2], 0.35)));
    brush.fillStyle = ink;
    brush.shadowColor = "rgba(0, 0, 0, 0.55)";
    brush.shadowBlur = best.size * 0.16;
    brush.fillText(line, width / 2 + (best.size * spacing) / 2, y);
  }
  brush.shadowBlur = 0;
}

/** Every way to break the words into one to four lines. */
function linesOf(words: string[], most = 4): string[][] {
  if (words.length === 0) return [[]];
  if (most === 1) return [[words.join(" ")]];
  return words.flatMap((_, index) => {
    const first = words.slice(0, index + 1).join(" ");
    const rest = words.slice(index + 1);
    return rest.length === 0
      ? [[first]]
      : linesOf(rest, most - 1).map((lines) => [first, ...lines]);
  });
}
