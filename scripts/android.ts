import { execFile } from "node:child_process";
import { mkdir } from "node:fs/promises";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { promisify } from "node:util";

const runFile = promisify(execFile);
const require = createRequire(import.meta.url);
const TIMEOUT = 300_000;
const HERMES_FOLDERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: "osx-bin",
  linux: "linux64-bin",
  win32: "win64-bin",
};

/** The plain bundle, its pictures, and the bytecode that the native host loads. */
export async function buildAndroid(folder: string): Promise<void> {
  const bundle = await bundleAndroid(folder);
  const hermes = dirname(require.resolve("hermes-compiler/package.json"));
  const compiler = join(hermes, "hermesc", HERMES_FOLDERS[process.platform] ?? "", "hermesc");
  const bytecode = join(folder, "index.android.hbc");
  await runFile(compiler, ["-w", "-O", "-emit-binary", "-out", bytecode, bundle], {
    timeout: TIMEOUT,
  });
}

export async function bundleAndroid(folder: string): Promise<string> {
  const bundle = join(folder, "index.android.bundle");
  await mkdir(folder, { recursive: true });
  const cli = join(dirname(require.resolve("react-native/package.json")), "cli.js");
  const parameters = {
    platform: "android",
    dev: "false",
    minify: "false",
    "entry-file": "index.js",
    "bundle-output": bundle,
    "assets-dest": join(folder, "res"),
  };
  await runFile(
    process.execPath,
    [cli, "bundle", ...Object.entries(parameters).flatMap(([name, value]) => [`--${name}`, value])],
    { timeout: TIMEOUT, env: { ...process.env, FORCE_COLOR: "0" } },
  );
  return bundle;
}
