import type { LayoutScreen } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { beforeEach, expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { createOrvoStore } from "../createStore";
import type { Navigator, VideoModalMode } from "../navigation/model";
import { NavigationContext } from "../navigation/navigationContext";
import { loadAppContextData } from "../store/configuration";
import { AnalyticsProvider } from "./AnalyticsProvider";
import {
  useHookAnalytics,
  useScreenAnalytics,
  useTabScreenAnalytics,
  useVideoModalAnalytics,
} from "./screenAnalytics";

const screen = (name: string): LayoutScreen => ({ name, id: name, type: "general_content" });
const opened = (name: string) => ({ id: "1", type: { value: "x" }, targetScreen: screen(name) });

let host: ReturnType<typeof createMemoryHost>;
let store: ReturnType<typeof createOrvoStore>;
let navigator: Navigator;

const at = (more: object) => {
  const videoModalState = { visible: false, mode: "MAXIMIZED", item: null };
  navigator = { activeRiver: screen("home"), videoModalState, data: null, ...more } as Navigator;
};
const wrapper = ({ children }: { children?: ReactNode }) => (
  <Provider store={store}>
    <AnalyticsProvider>
      <NavigationContext value={navigator}>{children}</NavigationContext>
    </AnalyticsProvider>
  </Provider>
);
const reported = () =>
  host.analyticsEvents.flatMap(({ name, payload }) =>
    name === "screen_view" ? [payload?.screen_name] : [],
  );

beforeEach(() => {
  host = createMemoryHost({ os: "android", isTV: true });
  installHost(host);
  store = createOrvoStore();
  const layout = { screens: [screen("player")], content_types: { video: { screen_id: "player" } } };
  loadAppContextData(store.dispatch, { rivers: layout, contentTypes: layout.content_types });
  at({});
});

test.each([
  ["the active river", "river", "home", opened("first"), ["first"]],
  ["a river within another one", "river", "tab", opened("second"), []],
  ["a player on a television", "playable", "player", opened("third"), ["third"]],
  ["a hook", "hooks", "home", { hookPlugin: { name: "hook" } }, []],
])("%s is reported as it should be", async (_, screenType, screenId, screenData, names) => {
  await renderHook(() => useScreenAnalytics({ screenType, screenId, screenData }), { wrapper });
  expect(reported()).toEqual(names);
});

test("a hook's screen is reported if the hook can also work in the background", async () => {
  const hook = (name: string, module: object) => ({
    hookPlugin: { name, id: name, type: "login", module, screen_id: name },
  });
  const show = (screenData: object) =>
    renderHook(() => useHookAnalytics({ screenData }), { wrapper });
  await show(hook("seen", {}));
  await show(hook("unseen", { runInBackground() {} }));
  expect(reported()).toEqual(["unseen"]);
});

test("the video modal reports the screen that becomes visible when it shrinks, and the film when it grows", async () => {
  const item = { id: "f", title: "Film", type: { value: "video" } };
  const size = (mode: VideoModalMode) =>
    at({ screenData: opened("below"), videoModalState: { visible: true, mode, item } });
  size("MAXIMIZED");
  const { rerender } = await renderHook(() => useVideoModalAnalytics(), { wrapper });
  for (const mode of ["MINIMIZED", "MAXIMIZED"] as const) {
    size(mode);
    await rerender();
  }
  expect(reported()).toEqual(["player", "below", "player"]);
});

test("each tab is reported when its content comes", async () => {
  const { rerender } = await renderHook(() => useTabScreenAnalytics({ activeTab: 0 }), { wrapper });
  for (const name of ["films", "series"]) {
    at({ data: { nested: { screen: screen(name), entry: { id: name } } } });
    await rerender();
    await rerender();
  }
  expect(reported()).toEqual(["films", "series"]);
});
