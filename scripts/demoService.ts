/*
 * Makes a Vite middleware that offers requests to one demo service and passes on those it does not
 * handle.
 */
import { createDemoService } from "@sunvale/demo/service";
import type { Connect } from "vite";

export function answerDemoRequests(): Connect.NextHandleFunction {
  const service = createDemoService();
  return (request, response, next) => {
    if (!service.handle(request, response)) next();
  };
}
