/*
 * Checks how a failure is sorted by whether another request could help, and how long a service
 * asks to be left alone. `answered` builds an HttpError with a response, so status, body and
 * headers are read by the same paths as in a real answer. Failures without a response are built
 * directly in the first table.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  createError,
  type FailureKind,
  isRefusedForGood,
  kindOfFailure,
  silenceAfter,
} from "./failures";
import { HttpError, type HttpResponse } from "./httpClient";

const request = { url: "https://sunvale.example/feed" };
const config = { ...request, method: "get" } as const;
const answered = (status: number, data: unknown = null, headers = {}) => {
  const response: HttpResponse = { data, status, headers, config, request };
  return new HttpError("failed", config, request, { response });
};

// The body decides for a 403 or 407: a web page there may come from a proxy and counts as trouble.
// A 404 stays a refusal even with a page.
test.each<[FailureKind, failure: unknown]>([
  ["unanswered", new HttpError("timeout", config, request, { code: "ECONNABORTED" })],
  ["trouble", answered(408)],
  ["trouble", answered(429)],
  ["trouble", answered(503)],
  ["trouble", new Error("The answer holds no feed")],
  ["trouble", answered(403, '\n<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Strict//EN">')],
  ["trouble", answered(407, "<html><title>Proxy</title></html>")],
  ["refusal", answered(403, "<Error><Code>AccessDenied</Code></Error>")],
  ["refusal", answered(404, "<!doctype html>")],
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

test.each([
  ["120", 120_000],
  ["Fri, 25 Dec 2026 10:01:30 GMT", 90_000],
  ["Fri, 25 Dec 2026 09:00:00 GMT", 0],
  ["Sun, 25 Dec 2089 10:00:00 GMT", 3_600_000],
  // The device's clock is an hour behind the service's.
  ["Fri, 25 Dec 2026 11:00:30 GMT", 30_000, "Fri, 25 Dec 2026 11:00:00 GMT"],
  ["soon", 0],
  [undefined, 0],
])("reads how long a service wants to be left alone: %s", (wish, silence, date?: string) => {
  // With the clock at 10:00:00, a date of 10:01:30 gives 90 s, and the one in 2089 is cut to an
  // hour.
  vi.setSystemTime("2026-12-25T10:00:00Z");
  // Runs even if the assertion fails, so the next row starts with the real clock.
  onTestFinished(() => void vi.useRealTimers());
  expect(silenceAfter(answered(503, null, { "retry-after": wish, date }))).toBe(silence);
});
