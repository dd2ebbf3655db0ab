import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, expect, test, vi } from "vitest";
import { createOrvoStore } from "../createStore";
import { loadPipesData } from "../pipes/loadPipesData";
import { loadAppData, merge } from "./appData";
import { loadAppContextData } from "./configuration";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const FEED = "https://service.example/entertainment/home";

test("feeds that need the device's token are asked for again when it arrives late", async () => {
  vi.useFakeTimers();
  installHost(createMemoryHost({ os: "samsung_tv", isTV: true }));
  const { dispatch, getState } = createOrvoStore();
  const requests: string[] = [];
  vi.stubGlobal("fetch", async (url: string) => {
    requests.push(url);
    if (url.includes("device-information")) {
      await new Promise((resolve) => setTimeout(resolve, 7000));
      return Response.json({ jwt: "signed" });
    }
    return url.includes("ctx=") ? Response.json({ entry: [] }) : Response.json({}, { status: 403 });
  });
  const context_obj = [{ key: "signedDeviceInfoToken", type: "ctx" as const }];
  loadAppContextData(dispatch, {
    pipesEndpoints: { endpoints: { "https://service.example/": { method: "get", context_obj } } },
  });
  dispatch(merge({ layoutVersion: "v2" }));
  const loading = dispatch(loadAppData());
  await vi.advanceTimersByTimeAsync(5000);
  await loading;
  const load = loadPipesData(FEED);
  if (load) await dispatch(load);
  expect(getState().orvoPipes[FEED]?.error).toBeDefined();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(getState().appData.signedDeviceInfoToken).toBe("signed");
  // Without a record, the component that shows the feed requests it anew.
  expect(getState().orvoPipes[FEED]).toBeUndefined();
});
