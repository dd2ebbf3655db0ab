/*
 * Builds the page, then Android's files, then Apple's bundle; a step that fails ends the run.
 */
import { rm } from "node:fs/promises";
import { buildAndroid } from "./android";
import { bundleApp } from "./bundle";
import { buildPage } from "./server";

const MAPS = "dist-maps";

export async function run() {
  await rm(MAPS, { recursive: true, force: true });
  // This empties dist/, so it has to come before the steps that write below it.
  await buildPage("dist", MAPS);
  console.log("The page is in dist/");
  await buildAndroid("dist/android", MAPS);
  console.log("The files for Android are in dist/android/");
  await bundleApp("ios", "dist/apple", MAPS);
  console.log("The Apple bundle is in dist/apple/");
  console.log(`Their source maps are in ${MAPS}/`);
}
