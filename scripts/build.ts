import { rm } from "node:fs/promises";
import { buildAndroid } from "./android";
import { buildPage } from "./server";

const MAPS = "dist-maps";

export async function run() {
  await rm(MAPS, { recursive: true, force: true });
  await buildPage("dist", MAPS);
  console.log("The page is in dist/");
  await buildAndroid("dist/android", MAPS);
  console.log("The Android bundle and its bytecode are in dist/android/");
  console.log(`Their source maps are in ${MAPS}/`);
}
