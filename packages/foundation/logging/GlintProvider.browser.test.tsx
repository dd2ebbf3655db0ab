/*
 * Runs the path from the PIN prompt to the remote sink in a real browser, with `fetch` replaced by
 * a mock. A component wrapped by `withGlint` asks for a remote sink, the prompt collects the PIN,
 * and the mock plays both the server that activates the bucket and the address that receives the
 * log. The app's details must be in session storage before a PIN is submitted, because the
 * activation request is built from them.
 */
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { Provider } from "react-redux";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { createOrvoStore } from "../createStore";
import { withGlint } from "./GlintProvider";
import { type GlintContextValue, useGlint } from "./glintContext";
import { removeSink } from "./glintCore";
import { Logger } from "./logger";

const SESSION = {
  version_id: "7",
  // Some hosts put their texts in quotes.
  bundleIdentifier: '"tv.app"',
  version_name: "1.2",
  build_version: "34",
};
const CONFIGURATION = {
  remote_logger_url: "https://logs.example/upload",
  remote_logger_token: "t",
};

const fetched = vi.fn<typeof fetch>();

// Resetting the mock also drops the previous test's answer, so a check that nothing was fetched
// starts from zero calls.
beforeEach(async () => {
  const host = createMemoryHost({ os: "android", isTV: true });
  installHost({ ...host, settings: { serviceOrigin: "https://api.example" } });
  for (const [key, value] of Object.entries(SESSION)) {
    await getHost().sessionStorage.setItem(key, value, "kestova.v2");
  }
  vi.stubGlobal("fetch", fetched.mockReset());
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  // Sinks live in a map of the module and outlast the rendered component, so the one a test added
  // has to be taken out by name.
  removeSink("remote");
});

/**
 * Leaves the prompt open for the caller to answer.
 */
async function openPrompt() {
  let glint: GlintContextValue | undefined;
  const Support = withGlint(() => {
    // Reads the context inside the new provider. The `glint` prop would hold the value from around
    // it, here the default one, whose `addRemoteSink` does nothing.
    glint = useGlint();
    return (
      <button type="button" onClick={() => glint?.addRemoteSink()}>
        Send the log
      </button>
    );
  });
  const screen = await render(
    <Provider store={createOrvoStore()}>
      <Support />
    </Provider>,
  );
  await screen.getByText("Send the log").click();
  await expect.element(screen.getByText("Please enter pin to enable remote logging")).toBeVisible();
  return screen;
}

test("a PIN opens a bucket on the server, which takes the log from then on", async () => {
  // Builds a new response for each call, since the body of a `Response` can be read only once.
  fetched.mockImplementation(async () => Response.json({ configuration: CONFIGURATION }));
  const screen = await openPrompt();
  await screen.getByTestId("glint-pin").fill("1234");
  await screen.getByText("⏎").click();
  await expect.element(screen.getByTestId("glint-prompt")).not.toBeInTheDocument();

  const [address, request] = fetched.mock.lastCall ?? [];
  expect(address).toBe("https://api.example/api/v1/apps/bucket_activations");
  // The bundle was stored as `"tv.app"` with its quotes and must be sent without them.
  expect(JSON.parse(String(request?.body))).toEqual({
    bucket: {
      app_version_id: "7",
      app_info: { bundle_id: "tv.app", version: "1.2", build_num: "34" },
      pin_code: "1234",
    },
  });

  const logger = new Logger("plugin", "support");
  // Polling logs again on each try: the prompt closes before the server's answer has added the
  // sink, and records from before that moment do not reach it.
  const log = () => {
    for (let index = 0; index < 200; index += 1) logger.info("still here");
    return fetched.mock.lastCall?.[0];
  };
  await expect.poll(log).toBe("https://logs.example/upload?token=t&type=info");
});

test("without a PIN, or when the server refuses it, the log stays here", async () => {
  const report = vi.spyOn(console, "error").mockImplementation(() => {});
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const screen = await openPrompt();
  // An empty field submits a null PIN. `addRemoteSink` then asks again, but the prompt hides
  // itself straight after, so it ends up closed and no request is made.
  await screen.getByText("⏎").click();
  await expect.element(screen.getByTestId("glint-prompt")).not.toBeInTheDocument();
  expect(fetched).not.toHaveBeenCalled();

  fetched.mockImplementation(async () => Response.json({ message: "wrong PIN" }, { status: 403 }));
  await screen.getByText("Send the log").click();
  await screen.getByTestId("glint-pin").fill("1234");
  await screen.getByText("⏎").click();
  // The refusal is caught and reported first; the missing address then leads to this warning, some
  // time after the click.
  await expect
    .poll(() => warn)
    .toHaveBeenCalledWith("Could not create remote sink because of missing configuration");
  expect(report).toHaveBeenCalledWith("Failed to activate bucket", "wrong PIN", expect.anything());
  // The PIN was part of the request that failed, so the reported failure must not repeat it.
  expect(JSON.stringify(report.mock.calls)).not.toContain("1234");
});
