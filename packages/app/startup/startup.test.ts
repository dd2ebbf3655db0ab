import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { getAppStatePlugins, sendAppStateToPlugins } from "./AppManager";
import { type StartUpSteps, startUp } from "./appLifeCycleManager";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

describe("start-up", () => {
  // Every step notes its name unless changes replaces it, so a test names only the step that
  // misbehaves.
  const steps = (changes: Partial<StartUpSteps>) => {
    const order: string[] = [];
    const note = (name: string) => async () => void order.push(name);
    return {
      order,
      run: () =>
        startUp({
          loads: [note("load")],
          countSession: note("count"),
          sendLaunchEvent: () => void order.push("launch event"),
          initialStates: [note("state")],
          present: () => void order.push("present"),
          ...changes,
        }),
    };
  };

  it("runs its steps in order", async () => {
    const { order, run } = steps({});
    await run();
    expect(order).toEqual(["load", "count", "launch event", "state", "present"]);
  });

  it("shows the app although a load fails, with what the viewer saved", async () => {
    const { order, run } = steps({ loads: [() => Promise.reject(new Error("offline"))] });
    await run();
    // The failed load skips the count and the launch event, but neither the saved state nor the
    // display.
    expect(order).toEqual(["state", "present"]);
  });

  it("asks for what the viewer saved although another plugin fails", async () => {
    const order: string[] = [];
    // Throws at once instead of returning a rejected promise, so startUp must catch both kinds of
    // failure.
    const fail = () => {
      throw new Error("not configured");
    };
    // Notes into the list of this test, which therefore holds nothing from the other steps.
    const { run } = steps({ initialStates: [fail, () => order.push("hearts")] });
    await run();
    expect(order).toEqual(["hearts"]);
  });

  it("shows the app although a plugin never answers", async () => {
    vi.useFakeTimers();
    const { order, run } = steps({ initialStates: [() => new Promise(() => {})] });
    // Not awaited yet: the run hangs on the silent plugin until the fake clock passes the time
    // limit.
    const done = run();
    await vi.advanceTimersByTimeAsync(6000);
    await done;
    vi.useRealTimers();
    expect(order.at(-1)).toBe("present");
  });
});

describe("plugins that follow the app's state", () => {
  const plugin = (name: string, weight: number, run: () => unknown) => ({
    name,
    identifier: name,
    type: "general",
    module: { isAppStateListener: true, weight, run },
  });

  it("run by weight, each after the one before has answered", async () => {
    const order: string[] = [];
    const listener = (name: string, weight: number, answer: unknown = true) =>
      plugin(name, weight, async () => {
        order.push(name);
        return answer;
      });
    // Listed out of order on purpose: the weights 5, 2, 1 must run as 1, 2, 5. The plugin of
    // weight 2 answers false, which ends the round before "late".
    const plugins = [listener("late", 5), listener("stops", 2, false), listener("early", 1)];
    await sendAppStateToPlugins(getAppStatePlugins(plugins), "background", "active");
    expect(order).toEqual(["early", "stops"]);
  });
});
