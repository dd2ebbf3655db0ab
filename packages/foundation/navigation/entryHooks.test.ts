/*
 * Drives runEntryHooks with a fake runner, so that a test decides when each hook event arrives.
 * The runner stores the handlers in a map, emit calls them, and the shared setters, callbacks and
 * handleHooks write to one log whose order is compared. The queue of runs lives in the tested
 * module and outlasts a test, so a test must end the runs that it begins, or the next test's run
 * would only wait.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { type HookModalSetters, type HookSources, runEntryHooks } from "./entryHooks";
import type { HookEvent, HookEventHandler, HookEventName } from "./hookModel";
import { registerHookRunner } from "./hookRunnerPort";

const handlers = new Map<HookEventName, HookEventHandler>();
/**
 * A run registers its handlers only when it starts, and they replace those of the run before, so
 * an event reaches the latest started run.
 */
const emit = (name: HookEventName, event: HookEvent) => handlers.get(name)?.(event, () => {});

const log: unknown[][] = [];
const note =
  (name: string) =>
  (...values: unknown[]) =>
    void log.push([name, ...values]);
const modal = {
  setState: note("state"),
  resetState: note("reset"),
  setIsHooksExecutionInProgress: note("inProgress"),
  setIsPresentingFullScreen: note("fullScreen"),
  setIsRunningInBackground: note("background"),
};
const callbacks = {
  handleHookPresent: note("present"),
  handleHookError: note("error"),
  handleHookComplete: note("complete"),
};
const sources: HookSources = { rivers: {}, plugins: [], contentTypes: {}, layoutVersion: "v2" };
const film = { id: "f1", type: { value: "video" } };

beforeEach(() => {
  installHost(createMemoryHost({ os: "ios", isTV: false }));
  // Emptied in place, since note keeps adding to this same array.
  log.length = 0;
  handlers.clear();
  registerHookRunner(() => ({
    on: (name, handler) => handlers.set(name, handler),
    handleHooks: note("run"),
  }));
});

test("a hook's screen is shown until the run ends", () => {
  runEntryHooks(film, modal, sources, callbacks);
  const hook = { route: "/hooks/login", payload: "screen" };
  emit("presentScreenHook", hook);
  emit("complete", { payload: film });
  expect(log).toEqual([
    ["reset"],
    ["inProgress", true],
    ["run", film],
    ["fullScreen"],
    ["state", { path: "/hooks/login", screenData: "screen", abandon: expect.any(Function) }],
    ["present", hook],
    ["inProgress", false],
    ["complete", { payload: film }],
  ]);
});

test("a cancelled run calls no callbacks, and does not count as in progress", () => {
  const leave = runEntryHooks(film, modal, sources, callbacks);
  leave();
  leave();
  emit("complete", { payload: film });
  // The first three entries belong to the start. The second leave and the late event add nothing,
  // because the run has already left the queue.
  expect(log.slice(3)).toEqual([["inProgress", false]]);
});

test("a run waits until the one before it has ended", () => {
  const leave = runEntryHooks(film, modal, sources, callbacks);
  const heart = { ...film, id: "f2" };
  runEntryHooks(heart, modal, sources, callbacks);
  expect(log).not.toContainEqual(["run", heart]);
  // Ending the first run starts the next one within the same call, so its run entry is already the
  // last.
  leave();
  expect(log.at(-1)).toEqual(["run", heart]);
  emit("complete", { payload: heart });
  expect(log.slice(-2)).toEqual([
    ["inProgress", false],
    ["complete", { payload: heart }],
  ]);
});

test("runs that a link ends are cancelled, and show no later hook", () => {
  const onCancel = vi.fn();
  const setState = vi.fn<HookModalSetters["setState"]>();
  for (const entry of [film, { ...film, id: "f2" }]) {
    runEntryHooks(entry, { ...modal, setState }, sources, { handleHookCancel: onCancel });
  }
  emit("startBackgroundHook", { route: "/hooks/login" });
  // Waiting runs are ended first, so f2 is cancelled without ever starting and only film has a run
  // entry.
  setState.mock.lastCall?.[0].abandon?.();
  emit("presentScreenHook", { route: "/hooks/login" });
  expect(setState).toHaveBeenCalledOnce();
  expect(onCancel).toHaveBeenCalledTimes(2);
  expect(onCancel).toHaveBeenCalledWith({ payload: film, error: expect.any(Error) });
  expect(log.filter(([name]) => name === "run")).toEqual([["run", film]]);
});

test("a run that cannot begin ends as a failure", () => {
  const onError = vi.fn();
  const broken = { ...sources, layoutVersion: "v3" };
  runEntryHooks(film, modal, broken, { handleHookError: onError });
  // The start throws on this layout version before handleHooks, hence no run entry; the progress
  // flag is still lowered.
  expect(log).toEqual([["reset"], ["inProgress", true], ["inProgress", false]]);
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ payload: film }));
});
