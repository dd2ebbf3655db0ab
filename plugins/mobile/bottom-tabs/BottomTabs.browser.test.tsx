/*
 * Mounts the bar of tabs in a real browser and checks how it follows the route, answers presses
 * and asks for room below the content. `openTabs` draws the bar on a stage and returns helpers
 * that redraw it at another place, press a tab by its label and read the selected label. The
 * navigator's operations are mocks: a press records a call but leaves the route as it was, so a
 * test moves through the app with `go`. Results are read from those mocks, the opened addresses
 * and the analytics events.
 */
import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext, useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { BottomTabs } from "./BottomTabs";

/**
 * Title and target both equal the id, so a tab without localizations is found by its id. `more`
 * comes last and replaces whole members: the `data` of "shop" has a source and no target.
 */
const tab = (id: string, more: Partial<NavItem> = {}): NavItem => ({
  id: `item-${id}`,
  type: "nav_screen",
  title: id,
  data: { target: id },
  ...more,
});

/**
 * "home" is labelled "Start" but titled "home", which lets a test tell the label from the title
 * sent to analytics.
 */
const ITEMS = [
  tab("home", { localizations: { en: { localized_label: "Start" } } }),
  tab("films"),
  tab("help", { general: { presentation_type: "modal" } }),
  tab("shop", { type: "url-nav-item", data: { source: "https://shop.example" } }),
  tab("gone"),
];

/**
 * A member left out falls back to the home screen with nothing to go back to.
 */
interface Place {
  route?: string;
  canGoBack?: boolean;
}

interface Options {
  styles?: ConfigurationValues;
  os?: string;
}

async function openTabs({ styles = {}, os = "ios" }: Options = {}) {
  await resizeWindow(375, 812);
  // "gone" is a tab whose target is not among these screens; "shop" needs none because it opens an
  // address.
  const screens = ["home", "films", "help"].map((id) => ({ id, type: "general_content" }));
  const { Stage, navigator, host } = createStage({ layout: { screens }, isTV: false, os });
  const setContentExtraStyle = vi.fn();

  function At({
    route = "/river/home",
    canGoBack = false,
    children,
  }: Place & { children: ReactNode }) {
    // The place is laid over the stage's own navigator, so `replace`, `goBack` and `openModal`
    // stay the mocks that the tests inspect. The screen's id is the last part of the route:
    // "/river/films/river/details" shows "details", which no tab targets.
    const value: Navigator = {
      ...useNavigation(),
      currentRoute: route,
      data: { screen: { id: route.split("/").at(-1) } },
      canGoBack: () => canGoBack,
    };
    return <NavigationContext value={value}>{children}</NavigationContext>;
  }
  const draw = (place: Place) => (
    <At {...place}>
      <BottomTabs {...{ setContentExtraStyle, styles }} nav_items={ITEMS} />
    </At>
  );
  // The stage is the wrapper and `At` is made once per call, so `go` redraws the same bar and its
  // remembered tab survives.
  const view = await render(draw({}), { wrapper: Stage });
  const selected = () => view.getByRole("tab", { selected: true }).element().textContent;
  return {
    view,
    navigator,
    host,
    setContentExtraStyle,
    selected,
    go: (place: Place) => view.rerender(draw(place)),
    press: (name: string) => view.getByRole("tab", { name }).click(),
  };
}

// The border is given as the text "2", so its conversion is covered too: 2 + 49 = 51 and 2 + 56 =
// 58.
test.each([
  ["ios", 49 + 2],
  ["android", 56 + 2],
])("on %s the bar, its border included, takes %i points from the content", async (os, height) => {
  const { view, setContentExtraStyle } = await openTabs({ os, styles: { top_border_width: "2" } });
  expect(setContentExtraStyle.mock.lastCall).toEqual([{ paddingBottom: height }]);
  // The drawn height must equal the reserved padding, or the bar would cover content or leave a
  // gap.
  expect(view.container.firstElementChild?.getBoundingClientRect().height).toBe(height);
});

test("the selected tab is that of the shown screen, and stays for screens without one", async () => {
  const { selected, go } = await openTabs();
  expect(selected()).toBe("Start");
  await go({ route: "/river/films" });
  expect(selected()).toBe("films");
  await go({ route: "/river/films/river/details" });
  expect(selected()).toBe("films");
});

const HOME = expect.objectContaining({ id: "home" });
const FILMS = expect.objectContaining({ id: "films" });
const ANY = expect.anything();

// A row holds its name, the place, the label to press and the arguments of the expected call. The
// second argument of `replace` carries the refusal callback, hence `ANY`.
test.each<[string, Place, string, Partial<Record<"replace" | "goBack" | "openModal", unknown[]>>]>([
  ["another section takes the screen's place", {}, "films", { replace: [FILMS, ANY] }],
  ["so does the shown one where nothing lies above it", {}, "Start", { replace: [HOME, ANY] }],
  [
    "a screen above the section goes back to it",
    { route: "/river/home/river/a", canGoBack: true },
    "Start",
    { goBack: [false, false, false] },
  ],
  [
    "so do several at once",
    { route: "/river/home/river/a/river/b", canGoBack: true },
    "Start",
    { goBack: [false, false, true] },
  ],
  [
    "another section from a deeper screen",
    { route: "/river/home/river/a", canGoBack: true },
    "films",
    { replace: [FILMS, ANY] },
  ],
  ["a screen may open above the app", {}, "help", { openModal: [{ item: ANY }] }],
  ["an address opens outside", {}, "shop", {}],
])("%s", async (_, place, name, expected) => {
  const { go, press, navigator, host, selected } = await openTabs();
  await go(place);
  await press(name);
  for (const operation of ["replace", "goBack", "openModal"] as const) {
    // An operation that the row leaves out must not have been called at all, so a press that
    // navigates twice fails.
    const calls = expected[operation] ? [expected[operation]] : [];
    expect(navigator[operation].mock.calls, operation).toEqual(calls);
  }
  expect(host.openedUrls).toEqual(name === "shop" ? ["https://shop.example"] : []);
  // Only "films" moves the selection, and does so although the route has not changed. The modal
  // and the address leave "Start" selected.
  expect(selected()).toBe(name === "films" ? "films" : "Start");
  const title = name === "Start" ? "home" : name;
  expect(host.analyticsEvents).toEqual([{ name: "tap_menu", payload: { selected_area: title } }]);
});

test("a section that does not open leaves the tab of the shown screen selected", async () => {
  const { press, navigator, selected } = await openTabs();
  await press("gone");
  expect(selected()).toBe("gone");
  // The mock neither opens nor refuses anything, so the test takes the callback out of the call
  // and refuses by hand.
  const [item, { onRefused }] = navigator.replace.mock.lastCall ?? [];
  // The navigator would look for a screen with that id.
  expect(item).not.toHaveProperty("id");
  onRefused();
  // The state changes outside a render call of the test, so the new selection is awaited by
  // polling.
  await expect.poll(selected).toBe("Start");
});
