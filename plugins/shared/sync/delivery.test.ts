import { createError } from "@sunvale/foundation/http/failures";
import { Logger } from "@sunvale/foundation/logging/logger";
import { networkReturn } from "@sunvale/foundation/network/connection";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AuthDataKeys } from "../../login/authDataKeys";
import { PLUGIN_ID } from "../../login/identity";
import { refusal, signIn, startTelevision } from "../../login/testing/signIn";
import { createDelivery, type Receiver } from "./delivery";
import { createUnsentChanges } from "./unsentChanges";

const SILENCE = Object.assign(new Error("No answer"), { request: {} });
const BUSY = createError(503, "Busy");
const REFUSAL = createError(403, "Not for you");
const OLD_TOKEN = Object.assign(new Error("Who is it?"), { response: { status: 401 } });
const RENEWED = { access_token: "second" };
const OUT_OF_ORDER = refusal("server_error");
const EXPIRED = refusal("invalid_grant");
const FORBIDDEN = new Response("Forbidden", { status: 403 });

let viewer: string;
let failure: Error | undefined;
let sent: unknown[];

const receiver: Receiver<"liked"> = {
  readViewer: async () => viewer,
  async send({ entry }) {
    sent.push(entry.id);
    if (failure) throw failure;
    return true;
  },
};

/** Starts the app on a device where two films are liked while the service fails. */
async function start(reason: Error) {
  const unsent = createUnsentChanges("likes", ["liked"]);
  const delivery = createDelivery(unsent, new Logger("general", "likes"));
  failure = reason;
  await delivery.tell(receiver, "liked", { id: "a" });
  await vi.advanceTimersByTimeAsync(0);
  await delivery.tell(receiver, "liked", { id: "b" });
  await vi.advanceTimersByTimeAsync(0);
  sent = [];
  return delivery;
}

beforeEach(() => {
  vi.useFakeTimers();
  installHost(createMemoryHost({ os: "ios", isTV: false }));
  viewer = "anna";
  sent = [];
});
afterEach(() => vi.useRealTimers());

test.each([
  ["no answer", SILENCE, ["a"]],
  ["a busy service", BUSY, ["a", "b"]],
])("after %s, changes are sent again until each has arrived once", async (_, reason, tried) => {
  await start(reason);
  await vi.advanceTimersByTimeAsync(4000);
  expect([...new Set(sent)]).toEqual(tried);
  sent = [];
  failure = undefined;
  networkReturn.send();
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual(["a", "b"]);
  networkReturn.send();
  await vi.advanceTimersByTimeAsync(120_000);
  expect(sent).toEqual(["a", "b"]);
});

test("another viewer's sign-in ends the attempts", async () => {
  await start(BUSY);
  viewer = "berta";
  await vi.advanceTimersByTimeAsync(120_000);
  expect([sent, vi.getTimerCount()]).toEqual([[], 0]);
});

test("what the service has refused is sent again only with the next load of the list", async () => {
  const delivery = await start(REFUSAL);
  networkReturn.send();
  await vi.advanceTimersByTimeAsync(120_000);
  expect(sent).toEqual([]);
  delivery.sendAll(receiver);
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual(["a", "b"]);
});

/** Starts the app for a viewer whose token has ended, so that the service refuses it. */
async function startWithOldToken(...renewals: Response[] | object[]) {
  vi.useRealTimers();
  failure = undefined;
  const television = startTelevision();
  await signIn();
  television.answer("refresh", ...renewals);
  const token = () => localStorage.getItem(AuthDataKeys.access_token, PLUGIN_ID);
  const strict: typeof receiver = {
    ...receiver,
    async send(change) {
      if ((await token()) === "first") throw OLD_TOKEN;
      return receiver.send(change);
    },
  };
  const unsent = createUnsentChanges("likes", ["liked"]);
  const delivery = createDelivery(unsent, new Logger("general", "likes"));
  return { ...television, token, strict, unsent, delivery };
}

test.each([
  ["is sent with a renewed one", [RENEWED], "second", ["a"], 0],
  ["is sent also if the renewal fails at first", [OUT_OF_ORDER, RENEWED], "second", ["a"], 0],
  ["is sent also if a gateway refuses at first", [FORBIDDEN, RENEWED], "second", ["a"], 0],
  ["waits if the renewal is refused, and the viewer stays signed in", [EXPIRED], "first", [], 1],
])(
  "a change that the service refuses for its token %s",
  async (_, renewals, expected, arrived, waiting) => {
    const { token, strict, unsent, delivery } = await startWithOldToken(...renewals);
    await delivery.tell(strict, "liked", { id: "a" });
    await delivery.whenIdle();
    const result = async () => [await token(), sent, (await unsent.read(viewer)).length];
    await expect.poll(result).toEqual([expected, arrived, waiting]);
  },
);

test("while no token can be renewed, all unsent changes together ask for one", async () => {
  const { requests, strict, unsent, delivery } = await startWithOldToken(OUT_OF_ORDER);
  for (const id of ["a", "b", "c"]) await unsent.note(viewer, "liked", { id });
  delivery.sendAll(strict);
  await delivery.whenIdle();
  expect(requests.map(({ name }) => name)).toEqual(["refresh"]);
});

test("no token is renewed for a change while the device may end the app, but when the viewer comes back", async () => {
  const { host, requests, strict, delivery } = await startWithOldToken(RENEWED);
  await delivery.tell(strict, "liked", { id: "a" });
  host.moveTo("background");
  await delivery.whenIdle();
  expect([requests, sent]).toEqual([[], []]);
  host.moveTo("active");
  delivery.sendAll(strict);
  await delivery.whenIdle();
  expect(sent).toEqual(["a"]);
});
