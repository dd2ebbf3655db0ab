import type { TestProject } from "vitest/node";
import { startDemoService } from "./service";

declare module "vitest" {
  interface ProvidedContext {
    demoService: string;
  }
}

/** Tests in a browser reach the service at the address that `inject("demoService")` gives them. */
export default async function ({ provide }: TestProject) {
  const service = await startDemoService();
  provide("demoService", service.url);
  return service.close;
}
