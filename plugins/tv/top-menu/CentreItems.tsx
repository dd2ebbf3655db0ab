/*
 * Draws the menu's sections as a horizontal focusable list and opens the screen of the one that is
 * pressed. The list reports focus and blur to the functions from sectionsInSight, which work on
 * the list's handle, and also tells the parent when a section gets the focus. A press sends the
 * click event, then looks up the item's target among the rivers in the store and replaces the
 * current screen with it.
 */
import type { NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import {
  useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { componentsLogger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { isWeb } from "@sunvale/host/platform";
import {
  FocusableList,
  type FocusableListHandle,
  type FocusableListItemProps,
} from "@sunvale/rendering/focus/FocusableList";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { useCallback, useMemo, useRef } from "react";
import { View } from "react-native";
import { MenuItem } from "./MenuItem";
import { useMenuStyles } from "./menuContext";
import { sectionsInSight } from "./sectionsInSight";
import { alignedRow, asNumber } from "./styleValues";

interface CentreItemsProps {
  items: NavItem[];
  selected: string | undefined;
  focused: boolean;
  parentFocus: FocusNeighbours;
  /** The index of the section that gets the focus first: the last one if there are fewer. */
  startIndex: number;
  onItemFocus: () => void;
}

const logger = componentsLogger.addSubsystem("topMenu");

/**
 * Serves as the list's id and also as the prefix by which the focused element is recognised as
 * belonging to the list.
 */
const LIST_ID = "navbar-item";
const idOf = ({ id }: NavItem) => String(id);
const ignoreFailedScroll = () => {};

/** The app's sections, side by side. */
export function CentreItems({
  items,
  selected,
  focused,
  parentFocus,
  startIndex,
  onItemFocus,
}: CentreItemsProps) {
  const styles = useMenuStyles();
  const outer = useReadingOrder(parentFocus);
  const list = useRef<FocusableListHandle>(null);
  // With three items a start index of 5 becomes 2.
  const firstIndex = Math.min(startIndex, items.length - 1);
  const navigator = useNavigation();
  const { rivers } = usePickFromState("rivers");
  const { sendMenuClickEvent } = useAnalytics();
  const sendWithScreen = useSendAnalyticsEventWithFunction();
  const gutter = asNumber(styles.menu_items_gutter);
  // A new function on each render would be a new component type to React, which would mount the
  // separators again. The memo prevents that while the gutter stays the same.
  const Gutter = useMemo(() => () => <View style={{ width: gutter }} />, [gutter]);

  // The check is passed as a function so that the focus is read when it is called, not at render.
  const { show, showCurrentOnceLeft } = sectionsInSight(
    list,
    firstIndex,
    () => focusManager.focused?.props.id.startsWith(LIST_ID) ?? false,
  );

  const drawItem = useCallback(
    ({ item, focused: isFocused }: FocusableListItemProps<NavItem>) => {
      const drawn = (
        <MenuItem focused={isFocused} item={item} selected={selected} styles={styles} />
      );
      // Only web televisions have a pointer.
      if (!isWeb()) return drawn;
      return (
        <PointerArea nativeID={`focusable-menu-${item.id}`} testID="TopMenuBar__MenuItem">
          {drawn}
        </PointerArea>
      );
    },
    [selected, styles],
  );
  // The event goes out first, even if the target names no screen. In that case a warning is logged
  // and no navigation happens.
  const open = (item: NavItem, index: number) => {
    sendWithScreen({ sendAnalyticsFunction: sendMenuClickEvent, extraProps: { item, index } });
    const screen = ownMember(rivers, item.data?.target);
    if (screen) navigator.replace(screen);
    else logger.warning({ message: "The menu item names no screen", data: { id: item.id } });
  };
  // The memoized extraData changes identity with the selection, which tells the list to redraw its
  // items although the data is the same.
  return (
    <FocusableList
      {...outer}
      contentContainerStyle={alignedRow(styles.menu_alignment)}
      data={items}
      extraData={useMemo(() => ({ selected }), [selected])}
      focused={focused}
      horizontal
      id={LIST_ID}
      initialScrollIndex={firstIndex}
      ItemSeparatorComponent={Gutter}
      keyExtractor={idOf}
      onListElementBlur={showCurrentOnceLeft}
      onListElementFocus={(_element, { index }) => {
        show(index);
        onItemFocus();
      }}
      onListElementPress={(_element, { item, index }) => open(item, index)}
      onScrollToIndexFailed={ignoreFailedScroll}
      ref={list}
      renderItem={drawItem}
      withStateMemory={false}
    />
  );
}
