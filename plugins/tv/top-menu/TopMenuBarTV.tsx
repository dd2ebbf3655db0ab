import type { NavItem } from "@sunvale/config/formats";
import type { NavigationProps } from "@sunvale/foundation/navigation/navBar";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isWeb } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { topMenuFocusManager } from "@sunvale/rendering/focus/topMenuFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { useLayoutEffect, useMemo, useRef } from "react";
import { View } from "react-native";
import { Background } from "./Background";
import { CentreItems } from "./CentreItems";
import { FocusableNavBarItem } from "./FocusableNavBarItem";
import { useMenuStyles } from "./menuContext";
import {
  getLastSelectedSectionAndIndex,
  getMenuItemsList,
  hasFocusableItems,
  isShouldDisplayHeader,
  isShouldHideMenu,
} from "./menuRules";
import { NavBarItems, useButtons } from "./NavBarItems";
import { ScreenNavHeader } from "./ScreenNavHeader";
import { asAlignment, asNumber } from "./styleValues";

export interface TopMenuBarProps {
  isVisible: boolean;
  focused: boolean;
  parentFocus: FocusNeighbours;
  navigationProps: NavigationProps | null;
}

function Menu({ focused, parentFocus, navigationProps }: TopMenuBarProps) {
  const styles = useMenuStyles();
  const canGoBack = useNavigation().canGoBack();
  const selected = navigationProps?.selected;
  const items = navigationProps?.nav_items;
  const groups = useMemo(
    () => getMenuItemsList(canGoBack, items ?? [], styles),
    [canGoBack, items, styles],
  );
  const [leftItems, menuItems, rightItems] = groups;
  const place = { selected, leftItems, menuItems, rightItems };
  const { section, index } = getLastSelectedSectionAndIndex(place);
  const ownItem = { left: leftItems, menu: menuItems, right: rightItems }[section][index];
  const buttons = useButtons([...leftItems, ...rightItems]);
  // On Android TV, the index of a selected button beside the sections counts for the sections too.
  const startIndex = isWeb() ? menuItems.findIndex(({ data }) => data?.target === selected) : index;

  const left = useRef<FocusElement>(null);
  const centre = useRef<FocusElement>(null);
  const right = useRef<FocusElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other items may make a part of the menu focusable
  useLayoutEffect(() => {
    if (!focused) return;
    // In browsers, a button beside the sections keeps the focus while its screen opens; later the sections come first.
    // On Android TV, the first button of a group takes the focus for all of them.
    const pressed = isWeb() && !focusTrails.hasMovedOn() && buttons.get(ownItem?.id ?? "")?.current;
    const entrance = isWeb() ? centre : { left, menu: centre, right }[section];
    if (pressed) focusManager.follow(pressed);
    else focusManager.setFocus([entrance, right, centre, left].find(({ current }) => current));
  }, [focused, ownItem, groups]);

  const { nextFocusDown, nextFocusUp } = parentFocus;
  const isHeaderShown = isShouldDisplayHeader(canGoBack, styles);
  const isCentreShown = !canGoBack && menuItems.length > 0;
  // In browsers every section can be focused, whatever its type.
  const toCentre = isCentreShown && (isWeb() || hasFocusableItems(menuItems)) ? centre : null;
  const across = (items: NavItem[], side: typeof left) =>
    (isWeb() || !isCentreShown) && hasFocusableItems(items) ? side : null;
  const drawSide = (
    position: "left" | "right",
    ref: typeof left,
    sideItems: NavItem[],
    neighbours: FocusNeighbours,
  ) => (
    <FocusableNavBarItem
      {...neighbours}
      hasFocusableChildren={hasFocusableItems(sideItems)}
      id={`nav-bar-${position}`}
      nextFocusDown={nextFocusDown}
      parentFocus={parentFocus}
      ref={ref}
    >
      {(isFocused, resolved) => (
        <NavBarItems
          buttons={buttons}
          focused={isFocused}
          items={sideItems}
          parentFocus={resolved}
          position={position}
          selected={selected}
        />
      )}
    </FocusableNavBarItem>
  );
  return (
    <Background>
      {drawSide("left", left, leftItems, { nextFocusRight: toCentre ?? across(rightItems, right) })}
      <View
        style={{
          flex: 1,
          // Clips sections that do not fit, or they would cover the buttons beside them.
          overflow: "hidden",
          flexDirection: "row",
          alignItems: "center",
          justifyContent: asAlignment(styles.menu_alignment),
          marginTop: asNumber(styles.menu_items_margin_top),
          marginBottom: asNumber(styles.menu_items_margin_bottom),
          marginLeft: asNumber(styles.menu_items_margin_left),
          marginRight: asNumber(styles.menu_items_margin_right),
        }}
      >
        {isHeaderShown && <ScreenNavHeader />}
        {!isHeaderShown && isCentreShown && (
          <Focusable
            id="navbar-items"
            nextFocusDown={nextFocusDown}
            nextFocusUp={nextFocusUp}
            nextFocusLeft={hasFocusableItems(leftItems) ? left : null}
            nextFocusRight={hasFocusableItems(rightItems) ? right : null}
            ref={centre}
          >
            {(isFocused: boolean, neighbours: FocusNeighbours) => (
              <CentreItems
                focused={isFocused}
                items={menuItems}
                onItemFocus={topMenuFocusManager.postTopMenuReceivedFocus}
                parentFocus={neighbours}
                selected={selected}
                startIndex={Math.max(0, startIndex)}
              />
            )}
          </Focusable>
        )}
      </View>
      {drawSide("right", right, rightItems, { nextFocusLeft: toCentre ?? across(leftItems, left) })}
    </Background>
  );
}

/** The app's sections across the top of the screen. */
export function TopMenuBarTV(props: TopMenuBarProps) {
  const styles = useMenuStyles();
  const { canGoBack } = useNavigation();
  const isHidden =
    !props.isVisible || !props.navigationProps || isShouldHideMenu(canGoBack(), styles);
  return isHidden ? null : <Menu {...props} />;
}
