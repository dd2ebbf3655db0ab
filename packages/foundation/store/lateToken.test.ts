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

test.each(["late", "after failures"])(
  "feeds that need the device's token are asked for again when it arrives %s",
  async (when) => {
    vi.useFakeTimers();
    installHost(createMemoryHost({ os: "samsung_tv", isTV: true }));
    const { dispatch, getState } = createOrvoStore();
    const arrival = Date.now() + 7000;
    vi.stubGlobal("fetch", async (url: string) => {
      if (!url.includes("device-information")) return Response.json({}, { status: 403 });
      const delay = arrival - Date.now();
      if (when === "late") await new Promise((resolve) => setTimeout(resolve, delay));
      else if (delay > 0) throw new TypeError("Failed to fetch");
      return Response.json({ jwt: "signed" });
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
  },
);
