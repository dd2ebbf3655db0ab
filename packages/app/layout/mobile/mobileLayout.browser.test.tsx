/*
 * Renders the mobile layout in a real browser at phone size and checks where screens, bars and
 * tabs lie, how Back leaves a screen, and what a failing plugin or a lost network costs. Each test
 * starts with openApp, which builds a stage from a small layout, waits for the home screen and
 * returns helpers that act on the navigator caught during the last draw. The two plugins here turn
 * what they receive into text, so that the tests can read it from the page.
 */
import type { LayoutFileScreen, NavigationRecord } from "@sunvale/config/formats";
import { MenuToggleContext } from "@sunvale/foundation/contexts/sharedContexts";
import { SafeAreaInsetsContext } from "@sunvale/foundation/device/safeArea";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { type NetworkState, NetworkStatusContext } from "@sunvale/foundation/network/connection";
import { orvoPipesRequestComplete, orvoPipesRequestFail } from "@sunvale/foundation/pipes/feeds";
import { setAppLaunched } from "@sunvale/foundation/store/appState";
import type { MenuPluginProps, NavBarPluginProps } from "@sunvale/plugins/mobile/shell";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { useEffect, useState } from "react";
import { Text, View } from "react-native";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { loadMobileParts } from "../../creation/mobileParts";
import { NavigationProvider } from "../../navigation/NavigationProvider";
import { Layout } from "../Layout";

beforeAll(loadMobileParts);
// The positions below are worked out from this height of 844.
beforeEach(() => resizeWindow(390, 844));

/**
 * Runs on through all tests of the file, so a test can compare two bars with each other but not
 * expect a certain number.
 */
let made = 0;

function Bar({ setToggleMenu, setCloseMenu }: NavBarPluginProps) {
  // The initialiser runs once per mount: a bar that is only drawn again keeps its number, and a
  // new number means a new bar.
  const [number] = useState(() => ++made);
  return (
    <View style={{ height: 44 }} testID="bar">
      <Text>{`Bar ${number}`}</Text>
      <Text onPress={() => setToggleMenu?.({})}>Toggle</Text>
      <Text onPress={() => setCloseMenu?.({})}>Close</Text>
    </View>
  );
}

/** A menu at the lower edge that reserves its height, as tabs do, and counts the requests that it receives. */
function Tabs({ setContentExtraStyle, toggleMenu, closeMenu }: MenuPluginProps) {
  // Both effects also run on mount, which is no request. Starting at -1 makes that first run end
  // at 0, so two toggles and one close read "toggled 2, closed 1".
  const [heard, setHeard] = useState({ toggle: -1, close: -1 });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new record is a request
  useEffect(() => setHeard((now) => ({ ...now, toggle: now.toggle + 1 })), [toggleMenu]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new record is a request
  useEffect(() => setHeard((now) => ({ ...now, close: now.close + 1 })), [closeMenu]);
  // Reserves as much as the tabs are high, so that the screen ends where they begin, at 844 - 83 =
  // 761.
  useEffect(() => setContentExtraStyle({ paddingBottom: 83 }), [setContentExtraStyle]);
  return (
    <View style={{ height: 83 }} testID="tabs">
      <Text>{`toggled ${heard.toggle}, closed ${heard.close}`}</Text>
    </View>
  );
}

const navigation = (category: string, navigation_type: string): NavigationRecord => ({
  id: category,
  category,
  navigation_type,
  nav_items: [],
});

const NAVIGATIONS = [navigation("nav_bar", "own-bar"), navigation("menu", "own-tabs")];
const NOTCH = { top: 47, right: 0, bottom: 34, left: 0 };

/**
 * Serves as a plugin component that throws as soon as it is drawn.
 */
const fail = () => {
  throw new Error("The plugin is not configured");
};

const OFFLINE = {
  type: "none",
  isConnected: false,
  isInternetReachable: false,
  details: {},
  deviceStatus: null,
};

/**
 * Takes the screens besides home, and optionally the platform, the two plugins and the state of
 * the network. It resolves only when home is in the document, so a test can navigate at once.
 */
async function openApp(
  others: LayoutFileScreen[],
  os = "ios",
  shell = { Bar, Tabs },
  network: NetworkState | null = null,
) {
  const home = { id: "home", type: "general_content", home: true, navigations: NAVIGATIONS };
  const { Stage, store, host } = createStage({
    os,
    isTV: false,
    layout: { screens: [home, ...others], navigations: NAVIGATIONS },
    plugins: [
      { name: "bar", identifier: "own-bar", type: "nav_bar", module: shell.Bar },
      { name: "tabs", identifier: "own-tabs", type: "menu", module: shell.Tabs },
    ],
  });
  store.dispatch(setAppLaunched());
  const held: { navigator?: Navigator } = {};
  // Catches the navigator on every draw, so the helpers below do not act on an outdated one. The
  // route is the test id, which lets a test wait for a navigation by waiting for its route.
  const Screen = () => {
    held.navigator = useNavigation();
    return <View style={{ flex: 1 }} testID={held.navigator.currentRoute} />;
  };
  const App = MenuToggleContext.withProvider(() => (
    <NetworkStatusContext value={network}>
      <SafeAreaInsetsContext value={NOTCH}>
        <NavigationProvider>
          <Layout>
            <Screen />
          </Layout>
        </NavigationProvider>
      </SafeAreaInsetsContext>
    </NetworkStatusContext>
  ));
  await render(<App />, { wrapper: Stage });
  // Waits for the element but measures it only once. Where the layout still settles afterwards,
  // the caller has to poll.
  const placeOf = async (id: string) => {
    await expect.element(page.getByTestId(id)).toBeInTheDocument();
    const { top, bottom } = page.getByTestId(id).element().getBoundingClientRect();
    return [top, bottom];
  };
  await placeOf("/river/home");
  // An id that the store does not know is ignored; the test then fails at its next wait for the
  // route.
  const open = (id: string) => {
    const screen = store.getState().rivers[id];
    if (screen) held.navigator?.push(screen);
  };
  // This layout maps no content types to screens, so the film opens under a playable route instead
  // of a river.
  const play = () => held.navigator?.push({ id: "film", type: { value: "video" } });
  return { host, store, placeOf, open, play };
}

const screen = (id: string, more: Partial<LayoutFileScreen> = {}): LayoutFileScreen => ({
  id,
  type: "general_content",
  ...more,
});

// Home runs from 44, under the bar, to 761, above the tabs. It is polled because the tabs reserve
// their height in an effect, after the first draw. The bare screen has neither, so the insets
// count instead: from 47 to 844 - 34 = 810.
test("a screen lies between its bar and its tabs, and without them between notch and edge", async () => {
  const { placeOf, open } = await openApp([screen("bare", { navigations: [] })]);
  await expect.poll(() => placeOf("/river/home")).toEqual([44, 844 - 83]);
  expect(await placeOf("tabs")).toEqual([844 - 83, 844]);
  open("bare");
  expect(await placeOf("/river/home/river/bare")).toEqual([47, 844 - 34]);
  expect(page.getByTestId("tabs").elements()).toEqual([]);
});

// The first value is how a browser reports a background that was not set.
test("a screen has its own colour", async () => {
  const styles = { screen_background_color: "rgb(10, 20, 30)" };
  const { open, placeOf } = await openApp([screen("films", { styles })]);
  const colour = () =>
    getComputedStyle(page.getByTestId("screen-container").element()).backgroundColor;
  expect(colour()).toBe("rgba(0, 0, 0, 0)");
  open("films");
  await placeOf("/river/home/river/films");
  expect(colour()).toBe("rgb(10, 20, 30)");
});

// The film reaches from 0 to 844, so neither the notch nor the lower inset is kept free.
test.each(["ios", "android"])(
  "a film with a screen of its own fills the phone (%s)",
  async (os) => {
    const { placeOf, play } = await openApp([], os);
    play();
    expect(await placeOf("/river/home/playable/film")).toEqual([0, 844]);
  },
);

test("each request of the bar reaches the menu once, and each screen has a bar of its own", async () => {
  const { open, placeOf } = await openApp([screen("films", { navigations: NAVIGATIONS })]);
  const first = page.getByText(/^Bar/).element().textContent;
  for (const request of ["Toggle", "Toggle", "Close"])
    await page.getByText(request, { exact: true }).click();
  await expect.element(page.getByText("toggled 2, closed 1")).toBeInTheDocument();
  open("films");
  await placeOf("/river/home/river/films");
  expect(page.getByText(/^Bar/).element().textContent).not.toBe(first);
});

// Key code 4 is Android's Back key. It arrives as an event of the host and not on an element, so
// no focus is needed. The check between the two presses proves that the first one did not leave
// the app already.
test("Back leads through the screens and then out of the app, without anything that has a focus", async () => {
  const { host, open, placeOf } = await openApp([screen("films")]);
  const back = () => host.events.send("onTvKeyDown", { keyCode: 4, repeat: 0 });
  const told = () => host.sentEvents.map(({ name }) => name);
  open("films");
  await placeOf("/river/home/river/films");
  back();
  await placeOf("/river/home");
  expect(told()).not.toContain("moveAppToBackground");
  back();
  expect(told()).toContain("moveAppToBackground");
});

test.each([
  ["bar", "tabs", { Bar: fail, Tabs }],
  ["menu", "bar", { Bar, Tabs: fail }],
])("a plugin's %s that fails costs the screens nothing else", async (_, left, shell) => {
  const { placeOf } = await openApp([], "ios", shell);
  await placeOf(left);
});

// Home has nothing to go back to, so its failed bar leaves no button. On the second screen
// canGoBack is true and NavBarArea falls back to the close button.
test("a screen whose bar fails can be left without a Back key", async () => {
  const { open, placeOf } = await openApp([screen("films")], "ios", { Bar: fail, Tabs });
  expect(page.getByTestId("close_button").elements()).toEqual([]);
  open("films");
  await placeOf("/river/home/river/films");
  await page.getByTestId("close_button").click();
  await placeOf("/river/home");
});

// The films feed has an entry from before its failure, so it counts as something to show and the
// screen stays. Nothing was ever loaded for series, so the message replaces that screen on its
// first draw.
test("without a network, a failed refresh neither hides a screen that was loaded nor blanks another one", async () => {
  const fed = (id: string) =>
    screen(id, { ui_components: [{ id, component_type: "grid-kf", data: { source: id } }] });
  const { store, placeOf, open } = await openApp(
    [fed("films"), fed("series")],
    "ios",
    { Bar, Tabs },
    OFFLINE,
  );
  store.dispatch(orvoPipesRequestComplete("films", { entry: [{ id: 1 }] }, { riverId: "films" }));
  store.dispatch(orvoPipesRequestFail("films", new Error("offline")));
  open("series");
  await placeOf("error-screen");
  open("films");
  await placeOf("/river/home/river/series/river/films");
});
