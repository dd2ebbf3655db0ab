/*
 * Composes one picture from a description. The scene is painted on a sheet of its own that is
 * shorter than the picture, then copied, perhaps mirrored, onto the full sheet. A blurred strip
 * continues its ground to the lower edge, a dark gradient goes over it, and the lettering comes
 * last. Both random generators are seeded from the description, and the scene and the later steps
 * share them through the canvas object.
 */
import { type Canvas, createRandom, fade } from "./canvas";
import { type Lettering, letter } from "./lettering";
import { css, MOODS, type MoodName, mix } from "./moods";
import { SCENES, type SceneName } from "./scenes";

export interface Picture {
  seed: string;
  scene: SceneName;
  mood: MoodName;
  width: number;
  height: number;
  focus: number;
  /** The area that is darkened for the app's texts. */
  shade: "foot" | "foot and left" | "title";
  lettering?: Lettering;
}

/** The part of the height that the scene takes; its ground continues below, behind the texts. */
const SCENE_HEIGHT = { foot: 0.9, "foot and left": 0.94, title: 0.84 };

export function draw({
  seed,
  scene,
  mood,
  width,
  height,
  focus,
  shade,
  lettering,
}: Picture): OffscreenCanvas {
  const random = createRandom(seed);
  // The random number is drawn before the shade is tested, so the scene starts at the same point
  // of the sequence whether or not mirroring is allowed.
  const isMirrored = random() > 0.5 && shade !== "foot and left";
  const ground = Math.round(height * SCENE_HEIGHT[shade]);
  // The focus is flipped in advance: 0.3 is painted at 0.7 and returns to 0.3 when the sheet is
  // mirrored. `decide` has a seed of its own, so its draws do not shift those of `random`.
  const scenery: Canvas = {
    brush: sheet(width, ground),
    width,
    height: ground,
    unit: Math.min(ground, width * 1.05),
    focus: isMirrored ? 1 - focus : focus,
    mood: MOODS[mood],
    random,
    decide: createRandom(`${seed}!`),
  };
  SCENES[scene](scenery);

  const brush = sheet(width, height);
  const whole: Canvas = { ...scenery, brush, height };
  // Maps x to width - x for the strip and the scenery alike, so that their colours still meet.
  if (isMirrored) brush.setTransform(-1, 0, 0, 1, width, 0);
  // Stretches the last 3 rows of the scenery over the rest of the height. The strip reaches beyond
  // the sides and the bottom, where the blur would otherwise fade its edges, and 12 pixels up
  // behind the scenery. With a height of 1000 and ground at 900 it runs from 888 to 1012.
  brush.filter = "blur(6px)";
  brush.drawImage(
    scenery.brush.canvas,
    0,
    ground - 3,
    width,
    3,
    -8,
    ground - 12,
    width + 16,
    height - ground + 24,
  );
  // Without this reset the scenery itself would be blurred.
  brush.filter = "none";
  brush.drawImage(scenery.brush.canvas, 0, 0);
  // Has to come before the lettering, which would otherwise be mirrored as well.
  brush.resetTransform();
  darken(whole, shade);
  if (lettering) letter(whole, lettering);
  return brush.canvas;
}

function sheet(width: number, height: number): OffscreenCanvasRenderingContext2D {
  const brush = new OffscreenCanvas(width, height).getContext("2d");
  if (!brush) throw new Error("This browser cannot draw");
  return brush;
}

function darken(canvas: Canvas, shade: Picture["shade"]) {
  const { brush, width, height, mood } = canvas;
  // Takes the dark from the mood's nearest colour, so the shading keeps a trace of its hue.
  const dark = mix(mood.near, [0, 6, 16], 0.6);
  const foot = { foot: 0.86, "foot and left": 0.8, title: 0.9 }[shade];
  const from = { foot: 0.42, "foot and left": 0.3, title: 0.45 }[shade];
  fade(
    canvas,
    [
      [0, css(dark, 0)],
      [0.55, css(dark, foot * 0.62)],
      [1, css(dark, foot)],
    ],
    from,
    1,
  );
  // The side gradient lies on top of the one at the foot, so the lower left corner gets both. It
  // is fully transparent from 62% of the width onwards.
  if (shade !== "foot and left") return;
  const side = brush.createLinearGradient(0, 0, width * 0.62, 0);
  side.addColorStop(0, css(dark, 0.78));
  side.addColorStop(0.5, css(dark, 0.46));
  side.addColorStop(1, css(dark, 0));
  brush.fillStyle = side;
  brush.fillRect(0, 0, width, height);
}
