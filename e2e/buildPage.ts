import { buildPage } from "../scripts/server";

export const PAGE_FOLDER = ".cache/e2e";

/** Builds the page once for all test files. */
export default () => buildPage(PAGE_FOLDER);
