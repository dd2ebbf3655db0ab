/*
 * Serves the page in dist/, building it first only if its index.html is missing, so later changes
 * to the sources do not show.
 */
import { existsSync } from "node:fs";
import { chosenPort } from "./port";
import { buildPage, startBuiltPage } from "./server";

export async function run() {
  if (!existsSync("dist/index.html")) await buildPage("dist");
  const { url } = await startBuiltPage(chosenPort(), "dist");
  console.log(`Sunvale, built, runs at ${url}`);
}
