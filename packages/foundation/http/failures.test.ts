import { expect, test } from "vitest";
import { createError, type FailureKind, kindOfFailure } from "./failures";
import { HttpError, type HttpResponse } from "./httpClient";

const request = { url: "https://sunvale.example/feed" };
const config = { ...request, method: "get" } as const;
const answered = (status: number) => {
  const response: HttpResponse = { data: null, status, headers: {}, config, request };
  return new HttpError("failed", config, request, { response });
};

test.each<[FailureKind, failure: unknown]>([
  ["unanswered", new HttpError("timeout", config, request, { code: "ECONNABORTED" })],
  ["trouble", answered(408)],
  ["trouble", answered(429)],
  ["trouble", answered(503)],
  ["trouble", new Error("The answer holds no feed")],
  ["refusal", answered(401)],
  ["refusal", createError(403, "Provided url is missing in the endpoints list")],
])("tells whether asking again may help: %s", (kind, failure) => {
  expect(kindOfFailure(failure)).toBe(kind);
});
