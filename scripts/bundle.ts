import { execFile } from "node:child_process";
import { mkdir } from "node:fs/promises";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { promisify } from "node:util";

const require = createRequire(import.meta.url);

/** The names under which native hosts look for the plain bundle, by the toolkit's name for the platform. */
const BUNDLES = { android: "index.android.bundle", ios: "main.jsbundle" } as const;

export const TIMEOUT = 300_000;

/** Bundles the app for Android's or Apple's devices, with a source map in the folder `maps` if one is named. */
export async function bundleApp(
  platform: keyof typeof BUNDLES,
  folder: string,
  maps?: string,
): Promise<string> {
  const name = BUNDLES[platform];
  const bundle = join(folder, name);
  await mkdir(folder, { recursive: true });
  const cli = join(dirname(require.resolve("react-native/package.json")), "cli.js");
  const parameters = {
    platform,
    dev: "false",
    // Android's devices run bytecode, where short names change nothing. Tests do without them, and begin sooner.
    minify: String(platform === "ios" && maps !== undefined),
    "entry-file": "index.js",
    "bundle-output": bundle,
    "assets-dest": platform === "android" ? join(folder, "res") : folder,
    ...(maps && { "sourcemap-output": join(maps, `${name}.map`) }),
  };
  await promisify(execFile)(
    process.execPath,
    [cli, "bundle", ...Object.entries(parameters).flatMap(([key, value]) => [`--${key}`, value])],
    { timeout: TIMEOUT, env: { ...process.env, FORCE_COLOR: "0" } },
  );
  return bundle;
}
