import type { LayoutScreen } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { CONTENT_ID, focusTrails } from "@sunvale/rendering/focus/focusTrails";
import type { FocusElement } from "@sunvale/rendering/model";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { createKeyRouting } from "./InteractionManager";

const HOME: LayoutScreen = {
  id: "home",
  type: "general_content",
  home: true,
  hooks: { preload_plugins: [{ screen_id: "sign-in" }] },
};
const RIVERS = { home: HOME };
const [UP, LEFT, RIGHT, ENTER, BACK] = [19, 21, 22, 23, 4];

let host: ReturnType<typeof createMemoryHost>;

function element(id: string, neighbours: object = {}): FocusElement {
  const calls = { onPress: vi.fn(), onPressIn: vi.fn(), onPressOut: vi.fn(), onLongPress: vi.fn() };
  return { props: { id, ...neighbours }, ...calls, onFocus: vi.fn(), onBlur: vi.fn() };
}

function start(navigator: Partial<Navigator> = {}) {
  const surroundings = {
    navigator: {
      currentRoute: "/river/home",
      canGoBack: () => false,
      goBack: vi.fn(),
      goHome: vi.fn(),
      ...navigator,
    } as unknown as Navigator,
    rivers: RIVERS,
    reportBack: vi.fn(),
  };
  const routing = createKeyRouting(() => surroundings);
  const press = (keyCode: number, repeat = 0) => routing.onKeyDown({ keyCode, repeat });
  return { ...surroundings, routing, press };
}

beforeEach(() => {
  host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  focusManager.resetFocus();
  vi.useFakeTimers();
  vi.stubGlobal("requestAnimationFrame", (draw: () => void) => setTimeout(draw, 16));
  vi.stubGlobal("cancelAnimationFrame", clearTimeout);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it("moves the focus to a neighbour, and a held key once a frame", () => {
  const last = element("last");
  const middle = element("middle", { nextFocusRight: last });
  focusManager.setFocus(element("first", { nextFocusRight: middle }));
  const { press } = start();
  press(RIGHT);
  press(RIGHT, 1);
  expect(focusManager.focused?.props.id).toBe("middle");
  vi.advanceTimersByTime(20);
  press(RIGHT, 2);
  expect(focusManager.focused?.props.id).toBe("last");
  press(LEFT);
  expect(focusManager.focused?.props.id).toBe("last");
});

it("waits for the item to which the viewer returns, unless an arrow leads to the menu", () => {
  focusTrails.change({ from: "film", to: "home", kept: ["home"] });
  const hidden = element("menu", { disableFocus: true });
  focusManager.setFocus(element(CONTENT_ID, { nextFocusUp: hidden }));
  const { press } = start();
  for (const key of [RIGHT, UP]) {
    press(key);
    expect(focusTrails.hasMovedOn()).toBe(false);
    vi.advanceTimersByTime(20);
  }
  focusManager.setFocus(element(CONTENT_ID, { nextFocusUp: element("menu") }));
  press(UP);
  expect(focusTrails.hasMovedOn()).toBe(true);
  expect(focusManager.focused?.props.id).toBe("menu");
});

it("does not jump over a disabled neighbour", () => {
  const beyond = element("beyond");
  const disabled = element("disabled", { disabled: true, nextFocusRight: beyond });
  focusManager.setFocus(element("first", { nextFocusRight: disabled }));
  start().press(RIGHT);
  expect(focusManager.focused?.props.id).toBe("first");
});

it("tells a press from a long one", () => {
  const button = element("button");
  focusManager.setFocus(button);
  const { press, routing } = start();
  press(ENTER);
  expect(button.onPress).toHaveBeenCalledExactlyOnceWith(button);
  press(ENTER, 1);
  vi.advanceTimersByTime(500);
  expect(button.onLongPress).toHaveBeenCalledOnce();
  routing.onKeyUp();
  press(ENTER);
  routing.onKeyUp();
  vi.advanceTimersByTime(500);
  expect(button.onLongPress).toHaveBeenCalledOnce();
  expect(button.onPressOut).toHaveBeenCalledTimes(2);
});

it("goes on after a press that fails, as a plugin's button may", () => {
  const button = element("button");
  Object.assign(button, {
    onPress() {
      throw new Error("The plugin is not configured");
    },
  });
  focusManager.setFocus(button);
  start().press(ENTER);
  expect(button.onPressIn).toHaveBeenCalledOnce();
});

it("lets the handlers of Back run before it goes back", () => {
  const { press, navigator } = start({ canGoBack: () => true });
  const remove = host.backHandlers.add(() => true);
  press(BACK);
  expect(navigator.goBack).not.toHaveBeenCalled();
  remove();
  press(BACK);
  expect(navigator.goBack).toHaveBeenCalledOnce();
});

it.each([
  ["/river/films", 1, 0],
  ["/river/home", 0, 1],
  ["/hooks/sign-in", 0, 1],
])("on the first screen, Back from %s leads home or out of the app", (currentRoute, home, out) => {
  const { press, navigator } = start({ currentRoute });
  press(BACK);
  expect(navigator.goHome).toHaveBeenCalledTimes(home);
  expect(navigator.goBack).toHaveBeenCalledTimes(out);
  expect(host.sentEvents.filter(({ name }) => name === "moveAppToBackground")).toHaveLength(out);
});
