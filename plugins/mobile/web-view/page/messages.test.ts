/*
 * Checks how messages from a page turn into actions of the app. A table sends each message to a
 * plain screen and to a hook and compares the calls that follow. Another test runs the bridge's
 * real script against a fake window, from the request to the answer, and the last one makes sure
 * that a message's payload stays out of the log.
 */
import { addSink, removeSink } from "@sunvale/foundation/logging/glintCore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import type { HookProps } from "../hookProps";
import { jsBridge } from "./bridge";
import { handleMessage, type PageSurroundings } from "./messages";

// The answer to GET_APP_CONTEXT repeats this platform and language, so the expected values below
// depend on them.
beforeEach(() => installHost(createMemoryHost({ os: "ios", isTV: false, language: "he" })));

const film = { id: "film", type: { value: "video" } };
const list = { id: "list", type: "general_content" };

function createApp(hook?: HookProps) {
  // Checking with satisfies keeps the mock types of the members, so a test can still call
  // mockImplementation on them.
  const app = {
    hook,
    rivers: { list },
    goBack: vi.fn(),
    push: vi.fn(),
    share: vi.fn(),
    openUrl: vi.fn(),
    injectScript: vi.fn(),
  } satisfies PageSurroundings;
  // Turns the mocks' calls into rows such as ["push", list]. The rows follow the order of the
  // members above, not the order in time; hook and rivers are no mocks and drop out.
  const calls = () =>
    Object.entries(app).flatMap(([name, member]) =>
      vi.isMockFunction(member) ? member.mock.calls.map((call) => [name, ...call]) : [],
    );
  return { app, calls };
}

const go = expect.any(Function);
const URL = "tel:123";

// A row holds the type, the payload, the calls expected on a screen and the results expected by a
// hook's caller. The name "constructor" shows that a member which every object inherits does not
// count as a screen.
test.each<[string, unknown, unknown[][], unknown[]]>([
  ["CLOSE_WEBVIEW", undefined, [["goBack"]], [{ success: true, payload: film }]],
  [
    "DISMISS_HOOK",
    { success: true, payload: { id: "other", extensions: { resumeLastUpdate: 9e15 } } },
    [],
    [{ success: true, payload: { id: "other", extensions: {} } }],
  ],
  ["DISMISS_HOOK", { success: false, callback: "no function" }, [], [{ success: false }]],
  ["DISMISS_HOOK", undefined, [], [{ success: false, payload: film }]],
  ["NAVIGATE_TO_SCREEN", { screenId: "list" }, [["push", list]], []],
  ["NAVIGATE_TO_SCREEN", { screenId: "constructor" }, [], []],
  [
    "NAVIGATE_TO_ENTRY",
    { entry: { ...film, ownExtensions: {}, extensions: { a: 1, "continue-watching": {} } } },
    [["push", { ...film, extensions: { a: 1 } }]],
    [{ success: true, payload: {}, callback: go }],
  ],
  ["NAVIGATE_TO_ENTRY", {}, [], []],
  [
    "OPEN_URL_SCHEME",
    { url: URL },
    [["openUrl", URL]],
    [{ success: true, payload: {}, callback: go }],
  ],
  ["OPEN_URL_SCHEME", {}, [], []],
  ["OPEN_NATIVE_SHARE", { item: film, options: { a: 1 } }, [["share", film, { a: 1 }]], []],
])(
  "%s with %j does what a screen does, and as a hook ends its flow",
  async (type, payload, asScreen, asHook) => {
    const screen = createApp();
    // The screen gets the message as text and the hook below gets it as an object, so both forms
    // are covered.
    await handleMessage(JSON.stringify({ type, payload }), screen.app);
    expect(screen.calls()).toEqual(asScreen);

    const callback = vi.fn();
    const hook = createApp({ callback, payload: film });
    await handleMessage({ type, payload }, hook.app);
    expect(callback.mock.calls).toEqual(asHook.map((result) => [result]));
    // The hook's flow calls this once it has gone on; it opens what the page asked for.
    callback.mock.calls[0]?.[0].callback?.();
    // CLOSE_WEBVIEW is left out because a hook reports its result instead of calling goBack.
    if (type !== "CLOSE_WEBVIEW") expect(hook.calls()).toEqual(asScreen);
  },
);

test("a page gets the answers that it asks for, and nothing that it says does any harm", async () => {
  const posted: string[] = [];
  const page = { ReactNativeWebView: { postMessage: (text: string) => posted.push(text) } };
  // The fake page is passed in as window, so the script needs no global one.
  const run = (script: string) => new Function("window", script)(page);
  run(jsBridge({ isHook: false, safeArea: null }));
  // The function works without its object, because the script keeps its state in a closure and
  // does not use this.
  const { request } = Reflect.get(page, "kiteframeBridge");
  const answered = vi.fn();
  request("GET_APP_CONTEXT", {}, answered);

  const { app, calls } = createApp();
  // The answer script runs in the same fake page, which leads back to the waiting callback.
  app.injectScript.mockImplementation(run);
  await handleMessage(posted[0], app);
  expect(answered.mock.calls).toEqual([[{ platform: "ios", language: "he" }]]);

  app.injectScript.mockClear();
  // Put into a script without escaping, this key would end its quoted text early.
  const meta = `"]); alert("\u2028`;
  for (const message of [
    "{",
    null,
    7,
    { type: "constructor", meta },
    { type: "GET_APP_CONTEXT" },
  ]) {
    await handleMessage(message, app);
  }
  expect(calls()).toEqual([]);
  await handleMessage({ type: "GET_APP_CONTEXT", meta }, app);
  // The count is still one from the first request: no callback waits under this key, so the page
  // drops the answer.
  expect(answered).toHaveBeenCalledOnce();
});

test("what a page hands over is not written into the log", async () => {
  const written: unknown[] = [];
  addSink("test", ({ event }) => written.push(event));
  await handleMessage(
    { type: "DISMISS_HOOK", payload: { success: true, session: "s3cret" } },
    createApp().app,
  );
  removeSink("test");
  // The arrays must also have the same length, so exactly one entry may be logged.
  expect(written).toMatchObject([
    { message: "Received message from webview: DISMISS_HOOK", data: { type: "DISMISS_HOOK" } },
  ]);
  expect(JSON.stringify(written)).not.toContain("s3cret");
});
