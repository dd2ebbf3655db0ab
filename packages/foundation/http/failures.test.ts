import { expect, test } from "vitest";
import { createError, type FailureKind, isRefusedForGood, kindOfFailure } from "./failures";
import { HttpError, type HttpResponse } from "./httpClient";

const request = { url: "https://sunvale.example/feed" };
const config = { ...request, method: "get" } as const;
const answered = (status: number, data: unknown = null) => {
  const response: HttpResponse = { data, status, headers: {}, config, request };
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

test.each([
  [true, answered(400)],
  [false, answered(404)],
  [false, answered(400, "<html>Sign in to this network</html>")],
  [false, answered(403)],
  [false, answered(503)],
])("tells whether a request can never be accepted: %s, %s", (isForGood, failure) => {
  expect(isRefusedForGood(failure)).toBe(isForGood);
});
