/*
 * Builds the page into the folder that the tests' devices load.
 */
import { buildPage } from "../scripts/server";

export const PAGE_FOLDER = ".cache/e2e";

export default () => buildPage(PAGE_FOLDER);
