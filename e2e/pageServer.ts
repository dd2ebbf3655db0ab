import type { TestProject } from "vitest/node";
import { buildPage, startBuiltPage } from "../scripts/server";

const FOLDER = ".cache/e2e";

declare module "vitest" {
  export interface ProvidedContext {
    pageUrl: string;
  }
}

/** All tests share one built page, with a demo service behind it. */
export default async function servePage(project: TestProject) {
  await buildPage(FOLDER);
  const server = await startBuiltPage(0, FOLDER);
  project.provide("pageUrl", server.url);
  return () => server.close();
}
