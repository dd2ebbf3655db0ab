import type { NavigationRecord } from "@sunvale/config/formats";
import { ORIENTATIONS } from "@sunvale/foundation/device/orientation";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { merge } from "@sunvale/foundation/store/appData";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { useModalSize } from "./useModalSize";
import { usePosition } from "./usePosition";

const { landscapeLeft, landscapeSensor, portrait, unknown } = ORIENTATIONS;

const { width: long, height: short } = window.screen;

test.each([
  ["a phone", [390, 844], {}, [390, 844], [long, short]],
  ["a phone that lay when the film opened", [844, 390], {}, [390, 844], [long, short]],
  ["an upright tablet", [820, 1180], { isTabletPortrait: true }, [820, 1180], [long, short]],
  ["a tablet that lies", [1180, 820], {}, [1180, 820], [1180, 820]],
])("%s gives a film its size, which changes when the app turns the screen", async (...row) => {
  const [, [width = 0, height = 0], appData, upright, lying] = row;
  await resizeWindow(width, height);
  const { Stage, store, host } = createStage({ isTV: false });
  store.dispatch(merge(appData));
  const { result, act } = await renderHook(useModalSize, { wrapper: Stage });
  const turn = async (toOrientation: number, physicalChange: boolean) => {
    const change = { fromOrientation: unknown, toOrientation, physicalChange };
    await act(() => host.events.send("orientationChange", change));
    return [result.current.width, result.current.height];
  };
  expect(await turn(landscapeLeft, true)).toEqual(upright);
  expect(await turn(landscapeSensor, false)).toEqual(lying);
  expect(await turn(portrait, true)).toEqual(lying);
  expect(await turn(portrait, false)).toEqual(upright);
});

test("a phone's film grows with its window, and keeps its size when the phone is turned", async () => {
  await resizeWindow(390, 500);
  const { Stage } = createStage({ isTV: false });
  const { result, act } = await renderHook(useModalSize, { wrapper: Stage });
  for (const [width, height] of [
    [390, 844],
    [844, 390],
  ] as const) {
    await act(() => resizeWindow(width, height));
    expect(result.current).toEqual({ width: 390, height: 844 });
  }
});

test("a film on a tablet fills the window, also when the tablet is turned", async () => {
  await resizeWindow(1180, 820);
  const { Stage } = createStage({ isTV: false });
  const { result, act } = await renderHook(useModalSize, { wrapper: Stage });
  await act(() => resizeWindow(820, 1180));
  expect(result.current).toMatchObject({ width: 820, height: 1180 });
});

const menu = (navigation_type: string): NavigationRecord => ({
  id: "menu",
  category: "menu",
  navigation_type,
  nav_items: [],
});
const tabs = menu("tabs");
/** The screen's value for phones is invalid, so the next one applies. */
const heights = {
  general: { minimised_height: "60" },
  styles: { minimised_height: "tall", minimised_height_tablet: 64 },
};

test.each([
  ["on an iPhone's tabs", "ios", 390, tabs, {}, { height: 60, bottom: 49 }],
  ["on an Android tablet's tabs", "android", 820, tabs, {}, { height: 64, bottom: 56 }],
  [
    "on the edge, when the menu slides in",
    "ios",
    390,
    menu("kiteframe_side_menu"),
    {},
    { height: 60, bottom: 0 },
  ],
  [
    "on the edge, when the tabs are hidden",
    "ios",
    390,
    tabs,
    { isBottomBarVisible: false },
    { height: 60, bottom: 0 },
  ],
])("a docked film rests %s", async (_, os, width, navigation, own, expected) => {
  await resizeWindow(width, 1180);
  const home = { id: "home", type: "general_content", navigations: [navigation] };
  const player = { id: "player", type: "player", ...heights };
  const navigator: Partial<Navigator> = {
    screenData: home,
    isBottomBarVisible: true,
    isVideoModalDocked: () => true,
    videoModalState: {
      visible: true,
      mode: "MINIMIZED",
      item: { id: "1", type: { value: "video" } },
      playNextItem: null,
      playNextItemUrl: null,
    },
    ...own,
  };
  const { Stage } = createStage({
    os,
    isTV: false,
    layout: { screens: [home, player], content_types: { video: { screen_id: "player" } } },
    navigator,
  });
  const { result } = await renderHook(usePosition, { wrapper: Stage });
  expect(result.current).toEqual(expected);
});
