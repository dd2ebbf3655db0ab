/*
 * Runs whole app starts against a local demo service and checks what the store holds when files
 * are late, broken or of another layout. A test adds faults to the service, calls start, and waits
 * for the promise of startUp while it moves the clock or watches the requests. The service, its
 * lists of faults and requests, and the log are shared, and are emptied before each test.
 */
import { compiledConfiguration } from "@sunvale/config/compiled/configuration";
import { appFiles, runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import type { FaultName } from "@sunvale/demo/faults";
import { type RunningDemoService, startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { addSink, type GlintEvent } from "@sunvale/foundation/logging/glintCore";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startUp } from "../appLifeCycleManager";
import { getRemoteContextData } from "./runtimeConfiguration";

/**
 * An empty base leaves bare paths, which can be compared with those of faults and recorded
 * requests.
 */
const PATHS = runtimeConfigurationUrls("");
let service: RunningDemoService;
const log: GlintEvent[] = [];
/** A busy machine may need this long. */
const BUSY = { timeout: 5000 };

beforeAll(async () => {
  service = await startDemoService();
  addSink("test", ({ event }) => log.push(event));
});
beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  // The lists are emptied in place, because the service and the log sink go on using the same
  // arrays.
  service.faults.length = 0;
  service.requests.length = 0;
  log.length = 0;
});
// Runs after a failed test too, so a fake clock cannot leak into the next one.
afterEach(() => vi.useRealTimers());
afterAll(() => service.close());

/** Starts an app that runs the copy that ships. */
function start() {
  const { layout, cellStyles, runtimeConfigurationUrls } = compiledConfiguration(service.url);
  const store = createOrvoStore();
  loadAppContextData(store.dispatch, { rivers: layout, cellStyles });
  const presented = startUp({
    loads: [() => getRemoteContextData(store.dispatch, runtimeConfigurationUrls, [])],
    countSession: async () => {},
    sendLaunchEvent: () => {},
    initialStates: [],
    present: () => {},
  });
  // The state is read in the same synchronous run as startUp, before an answer of the service can
  // arrive, so it shows the copy that ships.
  return { store, before: store.getState(), presented };
}

const fail = (file: keyof typeof PATHS, answer: FaultName) =>
  service.faults.push({ path: PATHS[file], answer });

/**
 * Whole events are serialised, so a test can find a reason at whatever depth of an event it lies.
 */
const reasons = () => log.map((event) => JSON.stringify(event)).join("\n");

test("a file that never arrives costs 30 seconds, and changes nothing", async () => {
  // Only these two timers are faked. The real requests to the service still need the rest of the
  // event loop.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  // A layout with another id does arrive here. It must not be taken, nor its id stored, while the
  // endpoints are missing.
  fail("layout_url", "other-layout");
  fail("pipes_endpoints_url", "silent");
  const { store, before, presented } = start();
  // The clock may jump only once at least five requests are out; otherwise the limit could pass
  // before the files were asked for.
  await vi.waitFor(() => expect(service.requests.length).toBeGreaterThan(4), BUSY);
  await vi.advanceTimersByTimeAsync(30_000);
  await presented;
  expect(store.getState()).toEqual(before);
  expect(reasons()).toContain("cannot retrieve configuration data for pipes_endpoints_url");
  const layoutId = await sessionStorage.getItem("rivers_configuration_id");
  expect(layoutId).toBe(before.appData.rivers_configuration_id);
});

test("a service that is silent altogether costs 5 seconds, and no connection after them", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const sent = vi.spyOn(globalThis, "fetch");
  service.faults.push({ path: "/", answer: "silent" });
  const { store, before, presented } = start();
  await vi.advanceTimersByTimeAsync(5000);
  await presented;
  expect(store.getState()).toEqual(before);
  // Without a single call the list below would be empty, and the check for open requests would
  // pass without proving anything.
  expect(sent).toHaveBeenCalled();
  expect(sent.mock.calls.map(([, request]) => request?.signal?.aborted)).not.toContain(false);
  sent.mockRestore();
});

test("the log names the file that keeps the copy that ships, and the reason", async () => {
  fail("cell_styles_url", "html");
  const { store, before, presented } = start();
  await presented;
  // The other files arrive intact, yet none of them is applied: the fresh configuration is taken
  // as a whole or not at all.
  expect(store.getState()).toEqual(before);
  expect(reasons()).toContain("cannot retrieve configuration data for cell_styles_url");
  expect(reasons()).toContain("something else than JSON");
});

test("the fresh copy does not wait long for texts that never arrive", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  service.faults.push({ path: appFiles("").texts("he"), answer: "silent" });
  const { store, presented } = start();
  await vi.waitFor(() => expect(service.requests.length).toBeGreaterThan(7), BUSY);
  // The limit for texts begins only when all other files have arrived, so one jump of the clock could come too early.
  const hasStarted = vi.fn();
  void presented.then(hasStarted);
  // Each round moves the clock by 50 ms and throws until the start is done, which makes waitFor
  // try again. At most 200 such rounds cover the 10,000 ms limit for texts, whenever it begins.
  const goOn = async () => {
    await vi.advanceTimersByTimeAsync(50);
    expect(hasStarted).toHaveBeenCalled();
  };
  await vi.waitFor(goOn, { timeout: 20_000, interval: 10 });
  // The fresh configuration was taken although the Hebrew texts are missing; the warning below
  // shows that their limit ran out.
  expect(store.getState().remoteConfigurations).toHaveProperty("localizations.en");
  expect(reasons()).toContain("texts for");
});

test("a layout that is loaded at the second attempt gets its own cell styles", async () => {
  // The delay holds the failing answer back, which leaves time to add the second fault before the
  // layout is requested again.
  service.faults.push({ path: PATHS.layout_url, answer: "error", delay: 100 });
  const { store, before, presented } = start();
  const isAsked = () => service.requests.some(({ path }) => path === PATHS.layout_url);
  await vi.waitFor(() => expect(isAsked()).toBe(true), BUSY);
  fail("layout_url", "other-layout");
  await presented;
  const { rivers_configuration_id: layoutId } = store.getState().appData;
  expect(layoutId).not.toBe(before.appData.rivers_configuration_id);
  // The shipped address names the folder of the old layout. The request has to go to the folder of
  // the new one, as withLayoutId builds it by replacing the segment before the file name.
  expect(service.requests.map(({ path }) => path)).toContainEqual(
    expect.stringContaining(`/layouts/${layoutId}/cell_styles.json`),
  );
});
