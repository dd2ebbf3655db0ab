/*
 * Checks in a browser how the navigation hooks behave over time and by their place in the tree:
 * long presses, Back, redraws and the screen that a component belongs to. The navigation state is
 * the module variable navigator, which the at helper replaces and App hands to the context when it
 * renders, so a change shows only after the next render.
 */
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { memo, type ReactNode, Suspense, startTransition, use } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { render, renderHook } from "vitest-browser-react";
import {
  withModalNavigationContextProvider,
  withNestedNavigationContextProvider,
} from "../contexts/navigationFlags";
import { BackCloses } from "./BackCloses";
import { useRunIfLongPress } from "./hooks";
import type { Navigator, ScreenState } from "./model";
import { useNavBarStateForScreen } from "./navBarHooks";
import { NavigationContext, useNavigation } from "./navigationContext";
import { useScreenContext } from "./screenHooks";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));
afterEach(() => vi.useRealTimers());

let navigator: Navigator;
const at = (more: Partial<Navigator>) => {
  // Each call begins again from these defaults, so fields from an earlier call do not linger.
  navigator = { currentRoute: "/river/home", data: null, modalData: null, ...more } as Navigator;
};
const App = ({ children }: { children?: ReactNode }) => (
  <NavigationContext value={navigator}>{children}</NavigationContext>
);

test("a long press runs unless it ends early or its component goes", async () => {
  vi.useFakeTimers();
  const run = vi.fn();
  const { result, unmount } = await renderHook(() => useRunIfLongPress());
  result.current.onPress(() => run("let go"));
  // One millisecond short of the 480 default, so the release still cancels this press.
  vi.advanceTimersByTime(479);
  result.current.onPressOut();
  result.current.onPress(() => run("held"));
  vi.advanceTimersByTime(480);
  // This press is still waiting at the unmount, whose effect cleanup clears its timer.
  result.current.onPress(() => run("gone"));
  await unmount();
  vi.advanceTimersByTime(480);
  expect(run.mock.calls).toEqual([["held"]]);
});

test("Back closes what is shown, not what is still being drawn", async () => {
  const close = vi.fn();
  const isDrawn = vi.fn();
  // A promise that never settles keeps the next tree suspended, so React never commits it.
  const never = new Promise<never>(() => {});
  const Waiting = () => {
    isDrawn();
    return use(never);
  };
  const draw = (name: string) => (
    <Suspense>
      <BackCloses close={() => close(name)} />
      {name === "next" && <Waiting />}
    </Suspense>
  );
  const { rerender } = await render(draw("shown"));
  // In a transition React keeps the content already on screen instead of showing the fallback.
  startTransition(() => void rerender(draw("next")));
  // Back must come after the next tree has been tried; before that the test would prove nothing
  // about it.
  await vi.waitFor(() => expect(isDrawn).toHaveBeenCalled());
  getHost().backHandlers.emit();
  expect(close.mock.calls).toEqual([["shown"]]);
});

const routes: string[] = [];
/**
 * With memo and no props, a redraw of App alone does not draw the cell again; only its own hooks
 * can.
 */
const Cell = memo(() => {
  routes.push(useNavigation(true).currentRoute);
  return null;
});

test("a component that keeps its first navigator is not drawn again when the app navigates", async () => {
  const draw = () => (
    <App>
      <Cell />
    </App>
  );
  at({ currentRoute: "/river/home" });
  const { rerender } = await render(draw());
  for (const currentRoute of ["/river/a", "/river/b", "/river/c"]) {
    at({ currentRoute });
    await rerender(draw());
  }
  expect(new Set(routes)).toEqual(new Set(["/river/home"]));
  // A draw for each navigator would make four entries; two at most are accepted.
  expect(routes.length).toBeLessThan(3);
});

const stack: ScreenState = { screen: { id: "stack" }, entry: { id: "1" } };
const nested = { screen: { id: "tab" }, entry: { id: "2" } };
const modalData: ScreenState = { screen: { id: "modal" } };
const InModal = withModalNavigationContextProvider(App);
const InTab = withNestedNavigationContextProvider(App);

// Each row has a wrapper, the navigator's fields and the expected id. Where the modal or tab has
// nothing to show, the stack's screen is read.
test.each([
  ["on the stack", App, { data: stack, modalData }, "stack"],
  ["in the modal", InModal, { data: stack, modalData }, "modal"],
  ["in a modal without data", InModal, { data: stack }, "stack"],
  ["in a tab", InTab, { data: { ...stack, nested } }, "tab"],
  ["in a tab without content", InTab, { data: stack }, "stack"],
])("a component %s reads its own screen", async (_, wrapper, more, id) => {
  at(more);
  const { result } = await renderHook(() => useScreenContext(), { wrapper });
  expect(result.current?.screen?.id).toBe(id);
});

test("a screen below the top keeps the bar as it was", async () => {
  at({ currentRoute: "/river/a", isNavBarVisible: true });
  const hook = await renderHook(() => useNavBarStateForScreen("/river/a"), { wrapper: App });
  // The route now belongs to a screen above, so its hidden bar must not reach the hook for
  // /river/a.
  at({ currentRoute: "/river/a/playable/1", isNavBarVisible: false });
  await hook.rerender();
  expect(hook.result.current.isNavBarVisible).toBe(true);
  at({ currentRoute: "/river/a", isNavBarVisible: true });
  await hook.rerender();
  // The route is the hook's own again, so this change does count.
  at({ currentRoute: "/river/a", isNavBarVisible: false });
  await hook.rerender();
  expect(hook.result.current.isNavBarVisible).toBe(false);
});
