/*
 * Checks how configuration parts from a native host's loader are read, refused and put into the
 * store. Each test installs a memory host that serves chosen files, then reads one part with
 * getPromiseForType or runs the whole load with getNativeRemoteContextData. The installed host and
 * the current load of configurationParts are shared by all tests, so each test sets up its own
 * host first.
 */
import { compiledConfiguration } from "@sunvale/config/compiled/configuration";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { endFiles, getPromiseForType, type TYPE_KEYS } from "./configurationParts";
import { getNativeRemoteContextData } from "./runtimeConfiguration";

type Files = Partial<Record<(typeof TYPE_KEYS)[number], unknown>>;

const offer = (files: Files) =>
  installHost({
    ...createMemoryHost({ os: "android", isTV: true }),
    appLoader: {
      // JSON.stringify gives undefined for a part that is not offered. The reader then parses an
      // empty text, which throws, so the part is refused as missing.
      getFile: async (part) => JSON.stringify(files[part]),
      switchLayout: async () => {},
    },
  });

const TOLD_ERROR = { error: "The service is out of order" };
const EMPTY = { pluginConfigurations: [], cellStyles: {}, remoteConfigurations: {} };

test("an empty file is valid, an error in its place is not", async () => {
  offer({ ...EMPTY, pipesEndpoints: {} });
  expect(await getPromiseForType("pluginConfigurations")).toEqual({ pluginConfigurations: [] });
  for (const part of ["cellStyles", "remoteConfigurations", "pipesEndpoints"] as const) {
    offer({ [part]: {} });
    expect(await getPromiseForType(part)).toEqual({ [part]: {} });
    // The error object has content but yields no usable part, which is what separates it from the
    // valid {} above.
    offer({ [part]: TOLD_ERROR });
    await expect(getPromiseForType(part)).rejects.toThrow(
      `cannot retrieve configuration data for ${part}`,
    );
  }
});

test("a layout that is refused brings the reason", async () => {
  offer({ layout: { screens: [{ id: "films" }] } });
  // The outer message names only the part. The reason thrown while reading the layout, here that
  // no screen is marked as home, travels in the cause.
  await expect(getPromiseForType("layout")).rejects.toMatchObject({
    cause: { message: expect.stringContaining('"home": true') },
  });
});

test("an invalid record in a file is left out, and the others are kept", async () => {
  const { pluginConfigurations, cellStyles, pipesEndpoints } = compiledConfiguration("");
  // The null address joins valid endpoints, so the file as a whole still yields something and only
  // this record is dropped.
  const endpoints = { ...pipesEndpoints.endpoints, "https://a.example/": null };
  offer({
    pluginConfigurations: [null, {}, ...pluginConfigurations],
    cellStyles: { ...cellStyles, odd: 7 },
    pipesEndpoints: { endpoints },
  });
  expect(await getPromiseForType("pluginConfigurations")).toEqual({ pluginConfigurations });
  expect(await getPromiseForType("cellStyles")).toEqual({ cellStyles });
  expect(await getPromiseForType("pipesEndpoints")).toEqual({ pipesEndpoints });
});

test("a host that gives no file at all costs five seconds", async () => {
  vi.useFakeTimers();
  // Earlier tests have already resolved firstFile. beginFiles makes a new load only when the
  // current one is aborted, so without this call the old arrival would still count.
  endFiles();
  const appLoader = { getFile: () => new Promise<never>(() => {}), switchLayout: async () => {} };
  installHost({ ...createMemoryHost({ os: "android", isTV: true }), appLoader });
  const load = getNativeRemoteContextData(createOrvoStore().dispatch, {}, []);
  // The expectation is attached before the clock moves, so the rejection already has a handler
  // when it comes.
  const outcome = expect(load).rejects.toThrow("no answer within 5 s");
  await vi.advanceTimersByTimeAsync(5000);
  await outcome;
  vi.useRealTimers();
});

test("feeds are requested by the version of the fresh layout", async () => {
  const { layout, pipesEndpoints } = compiledConfiguration("");
  const store = createOrvoStore();
  // Serialising drops an undefined member, so the second round delivers a layout without any
  // api_version, which has to count as "v1".
  for (const api_version of ["v2", undefined]) {
    offer({ ...EMPTY, pipesEndpoints, layout: { ...layout, api_version } });
    await getNativeRemoteContextData(store.dispatch, {}, []);
    expect(store.getState().appData.layoutVersion).toBe(api_version ?? "v1");
  }
});

test("a layout whose feeds need endpoints is not taken without any", async () => {
  const { layout } = compiledConfiguration("");
  const store = createOrvoStore();
  const before = store.getState();
  offer({ ...EMPTY, pipesEndpoints: {}, layout });
  await expect(getNativeRemoteContextData(store.dispatch, {}, [])).rejects.toThrow(
    "cannot retrieve configuration data for pipesEndpoints",
  );
  // The same object, not just an equal one: the refused load has changed nothing in the store.
  expect(store.getState()).toBe(before);
  // The same files with a "v1" layout are accepted, which shows that the version caused the
  // refusal and not the empty endpoints file alone.
  offer({ ...EMPTY, pipesEndpoints: {}, layout: { ...layout, api_version: "v1" } });
  await getNativeRemoteContextData(store.dispatch, {}, []);
  expect(store.getState().rivers).not.toEqual({});
});
