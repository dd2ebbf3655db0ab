import type { Connect } from "vite";

export function answerDemoRequests(): Connect.NextHandleFunction {
  return (_request, _response, next) => next();
}
