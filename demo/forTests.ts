import type { TestProject } from "vitest/node";
import { startDemoService } from "./service";

declare module "vitest" {
  interface ProvidedContext {
    demoService: string;
  }
}

/** Starts the service for tests in a browser, which get its address from `inject("demoService")`. */
export default async function ({ provide }: TestProject) {
  const service = await startDemoService();
  provide("demoService", service.url);
  return service.close;
}
