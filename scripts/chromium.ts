import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { type Browser, chromium } from "playwright";
import { starts } from "./programs.ts";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable"];

/** The browser for tests and benchmarks: `CHROMIUM`, else the first one on PATH that starts, else Playwright's own. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const folder of (process.env.PATH ?? "").split(delimiter)) {
    for (const name of NAMES) {
      const file = join(folder, name);
      if (folder && existsSync(file) && starts(file)) return file;
    }
  }
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined;
}

/**
 * Without the last two, each window prepares two pages for suggestions below an address bar that nobody sees, which
 * take longer than the app itself. The others are what Playwright switches off: Chromium heeds only one such list.
 */
const UNUSED_FEATURES = [
  "AvoidCorsURLLoaderRestartOnRedirect",
  "AvoidUnnecessaryBeforeUnloadCheckSync",
  "DestroyProfileOnBrowserClose",
  "HttpsFirstBalancedModeAutoEnable",
  "HttpsUpgrades",
  "NetworkTimeServiceQuerying",
  "OptimizationHints",
  "PaintHolding",
  "PreconnectToSearch",
  "SuppressFullscreenFromUnfocusedView",
  "ThirdPartyStoragePartitioning",
  "AimEnabled",
  "WebUIOmniboxAimPopup",
  "WebUIOmniboxPopup",
];

export const CHROMIUM_ARGUMENTS = [`--disable-features=${UNUSED_FEATURES.join(",")}`];

export function launchChromium(): Promise<Browser> {
  return chromium.launch({
    executablePath: ensureChromium(),
    args: CHROMIUM_ARGUMENTS,
    timeout: 30_000,
  });
}

export function ensureChromium(): string {
  const found = findChromium();
  if (found) {
    if (!existsSync(found)) throw new Error(`CHROMIUM names no file: ${found}`);
    return found;
  }
  const isDebianRoot = process.getuid?.() === 0 && existsSync("/usr/bin/apt-get");
  if (isDebianRoot) {
    console.log("Installing Chromium with apt-get (once) ...");
    install("apt-get", ["update", "-qq"]);
    install("apt-get", ["install", "-y", "-qq", "--no-install-recommends", "chromium"]);
  }
  // Ubuntu's package holds only a script that asks for a snap.
  if (!findChromium()) {
    console.log("Installing Chromium with Playwright (once) ...");
    const playwright = "node_modules/playwright/cli.js";
    install(process.execPath, [playwright, "install", "chromium"]);
    if (isDebianRoot) install(process.execPath, [playwright, "install-deps", "chromium"]);
  }
  const installed = findChromium();
  if (!installed) {
    throw new Error(
      "Could not install Chromium. Install it yourself and set CHROMIUM to its path.",
    );
  }
  return installed;
}

function install(command: string, parameters: string[]) {
  spawnSync(command, parameters, {
    stdio: ["ignore", "ignore", "inherit"],
    env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
    timeout: 300_000,
  });
}
