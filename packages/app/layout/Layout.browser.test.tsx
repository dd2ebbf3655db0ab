/*
 * Checks in a real browser how Layout places the menu, the content and the focus. drawHome draws a
 * single home screen with a fixed navigator, for tests that need one state; openApp uses the real
 * NavigationProvider, for tests that move between screens and hooks. Both draw on a stage with its
 * own store, and the layout appears once setAppReady is dispatched. Focus and routes settle after
 * a draw, which is why many checks poll.
 */
import type { LayoutFileScreen, NavigationRecord } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { setAppLaunched, setAppReady } from "@sunvale/foundation/store/appState";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement } from "@sunvale/rendering/model";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { type ComponentType, useContext, useRef } from "react";
import { View } from "react-native";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { NavigationProvider } from "../navigation/NavigationProvider";
import { Layout } from "./Layout";

/**
 * Puts the margin it gets from the context into its test id, so that a test can read the value as
 * "below 200".
 */
const Item = ({ id }: { id: string }) => {
  const { screenMarginTop } = useContext(ScreenLayoutContext);
  return (
    <Focusable id={id} ref={useRef<FocusElement>(null)}>
      {() => <View style={{ width: 100, height: 100 }} testID={`below ${screenMarginTop}`} />}
    </Focusable>
  );
};
const Menu = () => <View accessibilityLabel="menu" style={{ width: 100, height: 100 }} />;

/**
 * By default the menu has one item, because an empty one does not take the focus. Passing [] tests
 * that case.
 */
const menu = (
  rules: NavigationRecord["rules"] = {},
  nav_items: NavigationRecord["nav_items"] = [{ id: "item", type: "label" }],
): NavigationRecord => ({
  id: "menu",
  category: "menu",
  navigation_type: "bar",
  rules,
  nav_items,
});

/**
 * Returns draw instead of drawing at once, so that a test can dispatch to the store before or
 * after the first draw.
 */
function drawHome(
  navigations: NavigationRecord[],
  own: Partial<Navigator> = {},
  settings: Partial<LayoutFileScreen> = {},
  module: ComponentType = Menu,
) {
  // The settings are spread last and can replace any of the defaults.
  const home = { id: "home", type: "general_content", home: true, navigations, ...settings };
  const { Stage, store, host } = createStage({
    layout: { screens: [home], navigations },
    plugins: [{ name: "bar", identifier: "bar", type: "menu", module }],
    navigator: { key: "1", previousAction: "REPLACE", ...own },
  });
  const draw = () =>
    render(
      <Stage>
        <Layout>
          <Item id="cell" />
        </Layout>
      </Stage>,
    );
  return { draw, store, host };
}

// The last two rows belong together: "playable" within a river's id leaves the focus to the
// layout, while a route that begins with /playable does not.
test.each<[string, string | undefined, NavigationRecord[], Partial<Navigator>]>([
  ["in the menu", "navbar", [menu()], {}],
  ["in the content, when the menu wants that", "content", [menu({ focus_on_content: true })], {}],
  ["in the content, when 1 stands for that", "content", [menu({ focus_on_content: 1 })], {}],
  ["in the content, when there is no menu", "content", [], {}],
  ["in the content, when the menu is empty", "content", [menu({}, [])], {}],
  ["in the menu of playable trailers", "navbar", [menu()], { currentRoute: "/river/playable-1" }],
  ["nowhere, when the player takes it", undefined, [menu()], { currentRoute: "/playable/film" }],
])("the focus starts %s", async (_, id, navigations, navigator) => {
  const { draw, store } = drawHome(navigations, navigator);
  await draw();
  // Nothing of the layout may be drawn before the app is ready; the dispatch below is what brings
  // it in.
  expect(page.getByTestId("layout-container").elements()).toEqual([]);
  store.dispatch(setAppReady());
  await expect.element(page.getByTestId("layout-container")).toBeInTheDocument();
  expect(focusedId()).toBe(id);
});

test("a menu that fails leaves the content to the remote", async () => {
  // Throws while it is drawn, as a plugin without its configuration might.
  const fail = () => {
    throw new Error("The plugin is not configured");
  };
  const { draw, store } = drawHome([menu()], {}, {}, fail);
  store.dispatch(setAppReady());
  await draw();
  await expect.poll(focusedId).toBe("content");
  // Up has no menu to reach here, so the focus must stay where it was instead of getting lost.
  expect(await press("up")).toBe("content");
});

test("when nothing has the focus any more, it starts anew", async () => {
  const { draw, store } = drawHome([menu()]);
  store.dispatch(setAppReady());
  await draw();
  // Leaves no element focused. No key is pressed afterwards, so the layout has to notice this by
  // itself.
  focusManager.resetFocus();
  await expect.poll(focusedId).toBe("navbar");
});

test.each([
  ["reaches a button left of the sections", "true", "navbar"],
  ["stays in the content when buttons are off", "false", "content"],
])("on a deeper screen, Up %s", async (_, show_buttons, expected) => {
  const items = [{ id: "search", type: "tv_left_button" }];
  // The flag is text, as in the styles of a layout, so "false" must be read as off although it is
  // a non-empty string.
  const bar = { ...menu({}, items), navigation_type: "top_menu_bar_tv", styles: { show_buttons } };
  const screenData = { id: "home", navigations: [bar] };
  // canGoBack returning true is what makes this a deeper screen.
  const { draw, store } = drawHome([bar], { canGoBack: () => true, screenData });
  store.dispatch(setAppReady());
  await draw();
  // Down comes first, so that Up is pressed from within the content.
  expect(await press("down", "up")).toBe(expected);
});

test.each([
  ["below the menu", 200, undefined],
  ["from the top, when it asks for the whole screen", 0, { present_full_screen: 1 }],
])("a screen that an entry opened is drawn %s", async (_, top, general) => {
  const settings = { general, styles: { screen_margin_top: 200 } };
  // The entry's own data is at the top and the screen it opens is in targetScreen, so the margin
  // and the full-screen flag have to be found one level down.
  const screenData = { id: "film", title: "Snow Day", targetScreen: { id: "home", ...settings } };
  const { draw, store } = drawHome([], { currentRoute: "/river/home", screenData }, settings);
  store.dispatch(setAppReady());
  await draw();
  const container = page.getByTestId("screen-container").element();
  expect(container.getBoundingClientRect().top).toBe(top);
  // The position on the page and the margin told to the components must agree: both 200 below the
  // menu, both 0 on the whole screen.
  await expect.element(page.getByTestId(`below ${top}`)).toBeInTheDocument();
});

const screen = (id: string, more = {}) => ({ id, type: "general_content", ...more });
const gate = screen("gate", { type: "gate" });
/**
 * Spread into a screen, this puts the gate in front of it: the route becomes /hooks/gate before
 * the screen's own.
 */
const behindGate = { hooks: { preload_plugins: [{ screen_id: gate.id }] } };

/** The app with a hook that takes the whole screen. */
async function openApp(screens: LayoutFileScreen[], navigations: NavigationRecord[]) {
  // The gate draws nothing and never finishes by itself; a test lets it through with passHook.
  // presentFullScreen is what takes the menu away meanwhile.
  const module = { Component: () => null, presentFullScreen: true };
  const { Stage, store } = createStage({
    layout: { screens: [...screens, gate], navigations },
    plugins: [
      { name: "bar", identifier: "bar", type: "menu", module: Menu },
      { name: "gate", identifier: "gate", type: "login", module },
    ],
  });
  store.dispatch(setAppReady());
  store.dispatch(setAppLaunched());
  // Set anew at each draw of Screen. The helpers below read it when they are called, so they see
  // the current route and not the first one.
  let navigator: Navigator | undefined;
  const Screen = () => {
    navigator = useNavigation();
    const { screenData, currentRoute } = navigator;
    // While a hook is shown, its screen data carries hookPlugin and the resolver draws it.
    // Otherwise an item stands in for the screen, with the route as its id.
    return screenData.hookPlugin ? (
      <ScreenResolver screenData={screenData} screenId="gate" screenType="hooks" />
    ) : (
      <Item id={currentRoute} />
    );
  };
  await render(
    <Stage>
      <NavigationProvider>
        <Layout>
          <Screen />
        </Layout>
      </NavigationProvider>
    </Stage>,
  );
  return {
    navigator: () => navigator,
    reach: (route: string) => expect.poll(() => navigator?.currentRoute).toBe(route),
    // Reports success the way a hook would. The callback is in the screen data while the gate is
    // shown, so wait for /hooks/gate before calling this.
    passHook: () => Reflect.get(Object(navigator?.screenData), "callback")({ success: true }),
  };
}

test("the focus starts in the menu also behind a hook that hid it", async () => {
  const home = screen("home", { home: true, navigations: [menu()], ...behindGate });
  const { reach, passHook } = await openApp([home], [menu()]);
  await reach("/hooks/gate");
  // The menu was hidden until now, so the focus must find it once home is drawn, not at the app's
  // first draw.
  passHook();
  await reach("/river/home");
  await expect.poll(focusedId).toBe("navbar");
});

test("a hook decides about the menu, and behind it the way back leads to home's", async () => {
  const home = screen("home", { home: true, navigations: [menu()] });
  // Differs from home's menu in id and type, so going back to home has to change the menu and not
  // just keep it.
  const titleOnly = { ...menu(), id: "title", navigation_type: "top_menu_bar_tv" };
  const series = screen("series", { navigations: [titleOnly] });
  const film = screen("film", behindGate);
  const { navigator, reach, passHook } = await openApp([home, series, film], [menu(), titleOnly]);
  const bar = page.getByTestId("nav-bar-container");

  await reach("/river/home");
  navigator()?.push(series);
  // A push adds to the route: /river/home becomes /river/home/river/series. The hook's route
  // stands alone, and the longer path is back once the hook has passed.
  await reach("/river/home/river/series");
  navigator()?.push(film);
  await reach("/hooks/gate");
  expect(bar.elements()).toEqual([]);
  passHook();
  await reach("/river/home/river/series/river/film");
  // Back from the film leads to the series, so the gate that was passed must not remain as a step
  // in between.
  navigator()?.goBack();
  await reach("/river/home/river/series");
  navigator()?.goBack();
  await reach("/river/home");
  await expect.element(bar).toBeInTheDocument();
  // The focus is set up afresh and moved down and up, which shows that home's menu can be reached
  // again and is not merely drawn.
  focusManager.setupInitialFocus(null, true);
  expect(await press("down", "up")).toBe("navbar");
});
