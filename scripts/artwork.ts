/*
 * Renders the demo's pictures, emblems and icons in a Chromium page and writes them to the
 * project's folders. Fonts go into the page first, then the bundled painter, and drawing starts
 * once the painter can be reached on the window. The page hands its results back as base64 text,
 * which is either saved as a file or embedded in a JSON file of data addresses. The word given to
 * run narrows the pictures alone; emblems and icons are drawn on each run.
 */
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { CONTROL_ICONS } from "@sunvale/demo/artwork/controlIcons";
import type { Emblem } from "@sunvale/demo/artwork/emblem";
import { EMBLEMS, type IconSet } from "@sunvale/demo/artwork/emblems";
import { pictures } from "@sunvale/demo/artwork/gallery";
import { MENU_ICONS } from "@sunvale/demo/artwork/menuIcons";
import type { painter } from "@sunvale/demo/artwork/painter";
import { PHONE_ICONS } from "@sunvale/demo/artwork/phoneIcons";
import type { Page } from "playwright";
import { build } from "vite";
import { launchChromium } from "./chromium";

/**
 * Family, package folder and variant. The folder and variant form the file name, and the variant
 * also gives the weight and style: "400-italic" becomes 400 and italic.
 */
const FONTS = [
  ["DM Serif Display", "dm-serif-display", "400-normal"],
  ["DM Serif Display", "dm-serif-display", "400-italic"],
  ["Bebas Neue", "bebas-neue", "400-normal"],
  ["Cinzel", "cinzel", "700-normal"],
  ["Space Grotesk", "space-grotesk", "700-normal"],
  ["Righteous", "righteous", "400-normal"],
  ["Ubuntu", "ubuntu", "700-normal"],
] as const;

declare global {
  interface Window {
    painter: typeof painter;
  }
}

const FOLDER = "demo/pictures";

/** Draws the demo service's pictures again: all of them, or those whose names contain the given word. */
export async function run([wanted = ""]: string[] = []) {
  const browser = await launchChromium();
  try {
    const page = await browser.newPage();
    await loadFonts(page);
    await page.addScriptTag({ type: "module", content: await bundlePainter() });
    // A module script runs asynchronously, so the tag may be in place before the painter is.
    await page.waitForFunction(() => "painter" in window);
    const chosen = pictures().filter(({ file }) => file.includes(wanted));
    // The callback runs inside the page and cannot see this module's variables. What it needs is
    // passed as an argument and has to survive serialization.
    for (const { file, quality, ...picture } of chosen) {
      await save(
        file,
        await page.evaluate(([what, level]) => window.painter.picture(what, level), [
          picture,
          quality,
        ] as const),
      );
    }
    await drawEmblems(page);
    await drawIcons(page);
    console.log(`Drew ${chosen.length} pictures, and all icons`);
  } finally {
    await browser.close();
  }
}

async function drawEmblems(page: Page) {
  const inline: Record<string, string> = {};
  for (const [name, emblem] of Object.entries(EMBLEMS)) {
    // A glyph goes through the icon painter and always ends up in the JSON file. Other emblems are
    // embedded if inline is set, and saved as files if not.
    if (emblem.inline === "glyph") {
      inline[name] = await drawGlyph(page, name, "emblems");
      continue;
    }
    // Names under "app/" become PNG, the rest WebP. Cutting "image/" off the type leaves the
    // file's extension.
    const type = name.startsWith("app/") ? "image/png" : "image/webp";
    const data = await page.evaluate(([what, as]) => window.painter.emblem(what, as), [
      name,
      type,
    ] as const);
    if (emblem.inline) inline[name] = `data:${type};base64,${data}`;
    else await save(`${name}.${type.slice("image/".length)}`, data, folderOf(emblem));
  }
  await writeIcons("config/service/icons.json", inline);
}

/**
 * The set's name tells the painter where to look, the drawings supply the names, and the path is
 * the file that is replaced as a whole.
 */
const ICON_SETS = [
  ["television", CONTROL_ICONS, "plugins/player/controls/tv/icons.json"],
  ["phone", PHONE_ICONS, "plugins/player/controls/mobile/buttons/icons.json"],
  ["menus", MENU_ICONS, "config/service/mobile/icons.json"],
] as const;

async function drawIcons(page: Page) {
  for (const [set, drawings, file] of ICON_SETS) {
    const icons: Record<string, string> = {};
    for (const name of Object.keys(drawings)) {
      icons[name] = await drawGlyph(page, name, set);
    }
    await writeIcons(file, icons);
  }
}

async function drawGlyph(page: Page, name: string, set: IconSet): Promise<string> {
  const data = await page.evaluate((what) => window.painter.icon(...what), [name, set] as const);
  return `data:image/png;base64,${data}`;
}

const writeIcons = (file: string, icons: Record<string, string>) =>
  writeFile(file, `${JSON.stringify(icons, null, 2)}\n`);

/**
 * Packaged emblems go where the Android build picks up its pictures by file name.
 */
const folderOf = ({ packaged }: Emblem) => (packaged ? "host/pictures" : FOLDER);

async function save(file: string, data: string, folder = FOLDER) {
  const path = join(folder, file);
  // A name may hold a folder of its own, as "app/" does, so the folder is taken from the joined
  // path.
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, data, "base64");
}

async function loadFonts(page: Page) {
  for (const [family, folder, variant] of FONTS) {
    const file = `node_modules/@fontsource/${folder}/files/${folder}-latin-${variant}.woff2`;
    const data = await readFile(file, "base64");
    await page.evaluate(
      async ([name, source, [weight, style]]) => {
        const face = new FontFace(name, `url(data:font/woff2;base64,${source})`, { weight, style });
        document.fonts.add(await face.load());
      },
      [family, data, variant.split("-")] as const,
    );
  }
}

async function bundlePainter(): Promise<string> {
  // Nothing is written to disk: the code is returned as text for the script tag. The project's own
  // Vite configuration is left out.
  const result = await build({
    configFile: false,
    logLevel: "warn",
    build: { write: false, lib: { entry: "demo/artwork/painter.ts", formats: ["es"] } },
  });
  // Vite may return one result, a list or a watcher. A watcher has no output and ends in the
  // error; otherwise the first chunk is the entry.
  const [output] = Array.isArray(result) ? result : [result];
  if (!output || !("output" in output)) throw new Error("The painter was not built");
  return output.output[0].code;
}
