import { execFile } from "node:child_process";
import { copyFile, mkdir, rm } from "node:fs/promises";
import { createRequire } from "node:module";
import { basename, dirname, extname, join } from "node:path";
import { promisify } from "node:util";
import type { PackagedImage } from "@sunvale/host/contract";
import { bundleApp, TIMEOUT } from "./bundle";
import { starts } from "./programs";

const runFile = promisify(execFile);
const require = createRequire(import.meta.url);
const HERMES_FOLDERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: "osx-bin",
  linux: "linux64-bin",
  win32: "win64-bin",
};

/** The files for the pictures that the app loads by name on Android, listed in `host/pictures`. */
const PICTURES: Partial<Record<PackagedImage, string>> = {
  tv_app_background: "tv_app_background.webp",
  top_bar_drawer_toggle: "menu.png",
  feed_rn_back_button: "back.png",
  top_bar_ic_launcher: "navbar_logo.webp",
};

const UBUNTU = "node_modules/@expo-google-fonts/ubuntu";

/** The files of the packaged fonts. Android finds them by these names. */
const FONTS = {
  "Ubuntu-Regular": `${UBUNTU}/400Regular/Ubuntu_400Regular.ttf`,
  "Ubuntu-Medium": `${UBUNTU}/500Medium/Ubuntu_500Medium.ttf`,
  "Ubuntu-Bold": `${UBUNTU}/700Bold/Ubuntu_700Bold.ttf`,
};

/**
 * Builds the files that a native host packages: the plain bundle, its bytecode where the compiler starts, and the
 * pictures and fonts that it refers to.
 */
export async function buildAndroid(folder: string, maps: string): Promise<void> {
  const bundle = await bundleApp("android", folder, maps);
  await compileBytecode(bundle, folder, maps);
  await copyAll(PICTURES, "host/pictures", join(folder, "res", "drawable-nodpi"));
  await copyAll(FONTS, ".", join(folder, "assets", "fonts"));
}

async function compileBytecode(bundle: string, folder: string, maps: string): Promise<void> {
  const hermes = dirname(require.resolve("hermes-compiler/package.json"));
  const compiler = join(hermes, "hermesc", HERMES_FOLDERS[process.platform] ?? "", "hermesc");
  if (!starts(compiler)) {
    console.log("Without Android's bytecode: its compiler does not start on this machine");
    return;
  }
  const bytecode = join(folder, "index.android.hbc");
  const parameters = ["-w", "-O", "-emit-binary", "-output-source-map", "-out", bytecode];
  await runFile(compiler, [...parameters, bundle], { timeout: TIMEOUT });
  // The compiler's map leads to the bundle, and the bundle's to the sources.
  const map = join(maps, `${basename(bundle)}.map`);
  const compose = require.resolve("react-native/scripts/compose-source-maps.js");
  const composed = join(maps, "index.android.hbc.map");
  await runFile(process.execPath, [compose, map, `${bytecode}.map`, "-o", composed]);
  await rm(`${bytecode}.map`);
}

/** Copies files, each under its new name. */
async function copyAll(files: Record<string, string>, from: string, to: string): Promise<void> {
  await mkdir(to, { recursive: true });
  for (const [name, file] of Object.entries(files)) {
    await copyFile(join(from, file), join(to, name + extname(file)));
  }
}
