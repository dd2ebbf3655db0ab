import { createContext, createElement } from "react";
import { expect, test } from "vitest";
import { HttpError } from "../http/httpClient";
import { redact } from "./redact";

const JWT = "eyJhbGciOiJub25lIn0.eyJzdWIiOiJ2aWV3ZXIifQ.c2ln";

test.each<[name: string, value: unknown, expected: unknown]>([
  ["a header", { Authorization: "Bearer s3cret" }, { Authorization: "***" }],
  [
    "a header as name and value",
    [{ name: "Authorization", value: "s3cret" }],
    [{ name: "Authorization", value: "***" }],
  ],
  [
    "a stored key",
    { key: "kiteframe-login-flow.access_token", value: 5 },
    { key: "kiteframe-login-flow.access_token", value: "***" },
  ],
  ["the id of a user", { user: { id: 7, plan: "free" } }, { user: { id: "***", plan: "free" } }],
  ["a bearer in a text", "sent Bearer s3.cr-et= to host", "sent Bearer *** to host"],
  ["a signed token in a text", `got ${JWT}.`, "got ***"],
  [
    "an address",
    "https://host/feed?id=5&ctx=czNjcmV0&user_id=9#top",
    "https://host/feed?id=5&ctx=***&user_id=***",
  ],
  [
    "the code that a sign-in leads back with",
    "https://host/signed-in?code=SplxlOBeZQQYbYS6WxSbIA&state=5",
    "https://host/signed-in?code=***&state=5",
  ],
  [
    "a signed address",
    "https://host/film.m3u8?Expires=5&Signature=ab-12&Policy=cd_34&sig=ef&policyholders=2",
    "https://host/film.m3u8?Expires=5&Signature=***&Policy=***&sig=***&policyholders=2",
  ],
  [
    "a signature in a value",
    "https://host/film.m3u8?hdnts=exp=5~acl=/*~hmac=ab12",
    "https://host/film.m3u8?hdnts=exp=5~acl=/*~hmac=***",
  ],
  ["an address with a password", "https://me:s3cret@host/feed", "https://***@host/feed"],
  [
    "an address in an address",
    "app://open?url=https%3A%2F%2Fhost%3Fa%3D1%26token%3Ds3cret&b=2",
    "app://open?url=https%3A%2F%2Fhost%3Fa%3D1%26token%3D***&b=2",
  ],
  [
    "a form body",
    "grant_type=refresh&refresh_token=s3cret&client_id=tv",
    "grant_type=refresh&refresh_token=***&client_id=tv",
  ],
  ["JSON", '{"password":"s3\\"cret","plan":"free"}', '{"password":"***","plan":"free"}'],
  [
    "JSON in JSON",
    JSON.stringify({ body: JSON.stringify({ ctx: { a: 1 }, b: 2 }) }),
    JSON.stringify({ body: '{"ctx":"***","b":2}' }),
  ],
  [
    "a piece of JSON",
    'failed: {"userId": 12345, "plan": "free", "token":"s3\\"cret',
    'failed: {"userId": "***", "plan": "free", "token":"***"',
  ],
  [
    "an escaped piece of JSON",
    'failed: "{\\"token\\":\\"s3cret\\",\\"plan\\":1}"',
    'failed: "{\\"token\\":\\"***\\",\\"plan\\":1}"',
  ],
  ["an address as a name", { "/feed?ctx=s3cret": 1 }, { "/feed?ctx=***": 1 }],
  ["a line", "password: s3cret", "password: ***"],
  [
    "what a sign-in answers",
    {
      user_code: "WDJB-MJHT",
      verification_uri_complete: "https://host/pair/WDJB-MJHT",
      claims: { sub: 5, email: "viewer@host", scope: "films" },
    },
    {
      user_code: "***",
      verification_uri_complete: "***",
      claims: { sub: "***", email: "***", scope: "films" },
    },
  ],
])("masks %s", (_name, value, expected) => {
  expect(redact(value)).toEqual(expected);
});

test("tells of a failed request only where it went and how it failed", () => {
  const request = { url: "https://host/token?viewer=s3cret" };
  const config = { ...request, method: "post" as const, data: { phone: "s3cret" } };
  const response = { data: { street: "s3cret" }, status: 500, headers: {}, config, request };
  const failure = new HttpError("Request failed", config, request, { response });
  expect(redact({ exception: failure })).toEqual({
    exception: {
      kind: "HttpError",
      message: "Request failed",
      status: 500,
      url: "https://host/token",
    },
  });
});

test("keeps values that reveal nothing", () => {
  const record = {
    message: "refreshToken: completed",
    url: "https://host/feed?page=2&q=star%20wars&code=404",
    hasToken: true,
    token: null,
    context: { version: "1.0" },
    count: 0,
  };
  expect(redact(record)).toEqual(record);
});

test("copies anything into plain values of bounded size", () => {
  const cyclic: Record<string, unknown> = { name: "river" };
  cyclic.self = cyclic;
  const unreadable = {
    get value() {
      throw new Error("gone");
    },
  };
  const store = Object.fromEntries(
    Array.from({ length: 300 }, (_, river) => [
      `river${river}`,
      { entry: Array.from({ length: 200 }, (_, id) => ({ id, title: "x".repeat(1000) })) },
    ]),
  );
  expect(
    redact({
      cyclic,
      unreadable,
      element: createElement("View"),
      context: createContext(null),
      failure: Object.assign(new TypeError("no token=s3cret"), { status: 401 }),
      day: new Date(0),
      render: function render() {},
    }),
  ).toMatchObject({
    cyclic: { name: "river", self: "[circular]" },
    unreadable: { value: "[unreadable]" },
    element: "[React element]",
    context: "[React element]",
    failure: { kind: "TypeError", message: "no token=***", status: 401 },
    day: new Date(0).toString(),
    render: "[function render]",
  });
  expect(JSON.stringify(redact(store)).length).toBeLessThan(200_000);
});
