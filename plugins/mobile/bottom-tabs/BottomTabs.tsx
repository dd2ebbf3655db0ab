/*
 * Draws the row of tabs, keeps track of the selected one and reserves room for the bar under the
 * content. The selection follows the route, but a press moves it at once, before the navigator has
 * answered, and a refusal moves it back. The bar computes sizes and layout and binds the callbacks
 * to an index; navigating is left to the tab. One computed height serves both the bar and the
 * padding of the content, so the two agree.
 */
import { populateStyles } from "@sunvale/config/values/populate";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { SafeAreaView, useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { useLayoutEffect, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { MenuPluginProps } from "../shell";
import { getStyles } from "./manifest";
import { Tab } from "./Tab";
import {
  ANDROID_TAB_HEIGHT,
  calculateTabWidth,
  getTabIndexForScreenId,
  IOS_TAB_HEIGHT,
} from "./tabRules";
import { useHorizontalLayout } from "./useHorizontalLayout";

type Items = MenuPluginProps["nav_items"];

/** The tab of the screen that the app shows, or the last one that had a tab. */
function useSelectedTab(nav_items: Items, { currentRoute, data }: Navigator) {
  const screenId = data?.screen?.id;
  const find = (currentTabIndex: number) =>
    getTabIndexForScreenId({ nav_items, screenId, currentTabIndex });
  // Nothing was selected before the first render, so a screen without a tab starts at the first
  // one.
  const [state, setState] = useState(() => ({ selected: find(0), currentRoute, nav_items }));
  let { selected } = state;
  // Setting state while rendering makes React start over before it paints, so the old tab is not
  // shown for a frame. Storing the new route and items makes this condition false on the next
  // pass, which ends the loop. A press changes neither of them, so its selection stands until the
  // route moves.
  if (state.currentRoute !== currentRoute || state.nav_items !== nav_items) {
    selected = find(selected);
    setState({ selected, currentRoute, nav_items });
  }
  // The operations below are created once; through this reference they search with the items and
  // screen of the moment, not those of the first render.
  const latest = useLatest(find);
  const [operations] = useState(() => ({
    select: (index: number) => setState((now) => ({ ...now, selected: index })),
    /** Selects the tab of the shown screen again, unless the viewer has pressed another tab since. */
    giveUp(index: number, previous: number) {
      // `previous` is the tab that was selected when the pressed one was drawn. On home (0), a
      // refused press on tab 4 calls `giveUp(4, 0)` and returns to 0. If tab 1 was pressed
      // meanwhile, the selection is no longer 4 and stays at 1.
      const shown = latest.current(previous);
      setState((now) => (now.selected === index ? { ...now, selected: shown } : now));
    },
  }));
  return { selected, ...operations };
}

/** The app's sections at the bottom of a phone's screen. */
export function BottomTabs({
  nav_items,
  styles,
  setContentExtraStyle,
}: Pick<MenuPluginProps, "nav_items" | "styles" | "setContentExtraStyle">) {
  const navigator = useNavigation();
  const { selected, select, giveUp } = useSelectedTab(nav_items, navigator);
  const configuration = populateStyles(getStyles(), styles);
  const { width, deviceInfo } = useDimensions();
  const { left = 0, right = 0, bottom = 0 } = useSafeAreaInsets() ?? {};
  const hasRoomBeside = useHorizontalLayout();

  const isApple = isApplePlatform();
  const tabHeight = isApple ? IOS_TAB_HEIGHT : ANDROID_TAB_HEIGHT;
  const borderTopWidth = toNumberWithDefaultZero(configuration.top_border_width);
  // With a border of 2 and a bottom inset of 34, an Apple bar is 2 + 49 + 34 = 85 high. The safe
  // area below pads that inset on the same condition, so the tabs keep their full 49.
  const height = borderTopWidth + tabHeight + (isApple ? bottom : 0);
  const makeRoom = useLatest(setContentExtraStyle);
  // A layout effect reserves the room before the first paint, so the content does not jump. The
  // callback is read through a reference: a parent that passes a new function on each render does
  // not set off the effect again.
  useLayoutEffect(() => makeRoom.current({ paddingBottom: height }), [height]);

  // The side insets are taken off because the safe area keeps the tabs out of them.
  const tabWidth = calculateTabWidth(
    configuration.max_tab_width,
    width - left - right,
    nav_items?.length ?? 0,
    deviceInfo.isTablet,
  );
  const horizontalLayout = hasRoomBeside && Boolean(configuration.inline_tab_label);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a tab reads only the current route from the navigator
  const tabs = useMemo(
    () =>
      nav_items?.map((item, index) => (
        <Tab
          configuration={configuration}
          horizontalLayout={horizontalLayout}
          item={item}
          key={item.id}
          navigator={navigator}
          onRefused={() => giveUp(index, selected)}
          selected={index === selected}
          setSelected={() => select(index)}
          tabHeight={tabHeight}
          tabWidth={tabWidth}
        />
      )),
    [nav_items, configuration, tabWidth, selected, navigator.currentRoute, horizontalLayout],
  );
  return (
    <View
      style={[
        sheet.bar,
        {
          height,
          borderTopWidth,
          borderTopColor: asText(configuration.top_border_color),
          backgroundColor: asText(configuration.bar_background_color),
        },
      ]}
    >
      <SafeAreaView edges={isApple ? ["left", "right", "bottom"] : ["left", "right"]}>
        <View role="tablist" style={sheet.tabs}>
          {tabs}
        </View>
      </SafeAreaView>
    </View>
  );
}

/**
 * On a tablet the tabs may not fill the bar: five of 180 take 900 of 1024 points and are centred.
 * Tabs wider than the bar together are clipped.
 */
const sheet = StyleSheet.create({
  bar: { alignItems: "center", overflow: "hidden" },
  tabs: { flexDirection: "row" },
});
