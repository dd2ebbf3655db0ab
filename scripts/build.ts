import { buildAndroid } from "./android";
import { buildPage } from "./server";

export async function run() {
  await buildPage("dist");
  console.log("The page is in dist/");
  await buildAndroid("dist/android");
  console.log("The Android bundle and its bytecode are in dist/android/");
}
