/*
 * Starts the development page on the chosen port and prints its address.
 */
import { chosenPort } from "./port";
import { startDevelopmentPage } from "./server";

export async function run() {
  const { url } = await startDevelopmentPage(chosenPort());
  console.log(`Sunvale runs at ${url}`);
}
