import type { NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { KITEFRAME_EVENTS } from "@sunvale/foundation/native/bridge";
import { tellHost } from "@sunvale/foundation/native/tellHost";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { TVEventHandlerComponent } from "@sunvale/rendering/focus/TVEventHandlerComponent";
import { topMenuFocusManager } from "@sunvale/rendering/focus/topMenuFocus";
import { focusManager } from "@sunvale/rendering/focus/tvos/focusManager";
import { useHomeRiver, useRivers } from "@sunvale/rendering/screens/riverHooks";
import { useLayoutEffect, useMemo, useRef } from "react";
import { View } from "react-native";
import { Background } from "../Background";
import { useMenuStyles } from "../menuContext";
import {
  getMenuItemsList,
  isButtonItem,
  isLabelItem,
  isShouldDisplayHeader,
  isShouldHideMenu,
} from "../menuRules";
import { ScreenNavHeader } from "../ScreenNavHeader";
import { asAlignment, asNumber } from "../styleValues";
import type { TopMenuBarProps } from "../TopMenuBarTV";
import { onMenuItemFocus } from "./menuAnalytics";
import {
  blurEntry,
  findHomeItem,
  findItemByTarget,
  findItemToFocus,
  focusableItemIdByData,
  isMenuFocused,
  type MenuMappingEntry,
  selectEntry,
} from "./menuRecord";
import { type ItemPress, NavBarItems } from "./NavBarItems";
import { menuGroupId, useMappingData } from "./useMappingData";

const FILL = { flex: 1, flexDirection: "row", alignItems: "center" } as const;

interface MenuProps {
  focused: boolean;
  menuProps: { selected: string | undefined; nav_items: NavItem[] };
  homeId: string | undefined;
}

function Menu({ focused, menuProps, homeId }: MenuProps) {
  const { selected, nav_items } = menuProps;
  const styles = useMenuStyles();
  const navigator = useNavigation();
  const rivers = useRivers();
  const canGoBack = navigator.canGoBack();
  const [mappingData, update] = useMappingData(selected, nav_items);
  const [left, centre, right] = useMemo(
    () => getMenuItemsList(canGoBack, nav_items, styles),
    [canGoBack, nav_items, styles],
  );

  const homeItem = findHomeItem(mappingData, homeId);
  /** Moves the system's focus to the first of these items that is drawn on this level and can be focused. */
  const setFocusOnFirst = (candidates: (MenuMappingEntry | undefined)[]) => {
    const drawn = [...left, ...(canGoBack ? [] : centre), ...right];
    const isFocusable = ({ id }: MenuMappingEntry) =>
      drawn.some((item) => item.id === id && (isButtonItem(item) || isLabelItem(item)));
    const entry = candidates.find((each) => each && isFocusable(each));
    const id = focusableItemIdByData(entry?.navigationItem);
    if (!entry || !id) return;
    focusManager.forceFocusableFocus(menuGroupId, id);
    update((entries) => selectEntry(entries, entry.id));
  };
  const setFocusOnHomeItem = () => setFocusOnFirst([homeItem]);
  const setFocusOnLastFocus = () =>
    setFocusOnFirst([
      findItemToFocus(mappingData, selected),
      findItemByTarget(mappingData, selected),
      homeItem,
      ...mappingData,
    ]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the menu as a whole gets the focus
  useLayoutEffect(() => {
    if (focused) setFocusOnLastFocus();
  }, [focused, nav_items]);
  const hasOpenedSection = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when another screen opens
  useLayoutEffect(() => {
    // After a press, the viewer may already have moved on. A link opens its section just after the menu is drawn, when
    // the focus is still on the previous section's item.
    const item = findItemByTarget(mappingData, selected);
    const isBehind = isMenuFocused(mappingData) && !item?.focused;
    if (isBehind && !hasOpenedSection.current) setFocusOnFirst([item]);
  }, [selected]);

  const moveAppToBackground = () => {
    // Cancels a film that is about to open, or it would start while the app is in the background.
    navigator.goBack(false);
    tellHost(KITEFRAME_EVENTS.MOVE_APP_TO_BACKGROUND, {});
  };
  const handleRemoteEvent = (_component: unknown, { eventType }: { eventType: string }) => {
    if (eventType !== "menu") return;
    const isLeaving = isMenuFocused(mappingData) && !canGoBack;
    // A link may have opened a screen above home that the layout does not know.
    const isHome = navigator.activeRiver?.home && !canGoBack;
    if (isLeaving || (navigator.screenData.isDeepLink && !isHome)) {
      if (isHome) return moveAppToBackground();
      navigator.goHome();
      if (isLeaving) setFocusOnHomeItem();
    } else if (canGoBack) navigator.goBack();
    else setFocusOnLastFocus();
  };

  const onNavigationItemPress = (press: ItemPress) => {
    const screen = ownMember(rivers, press.item.data?.target);
    if (!screen) return;
    hasOpenedSection.current = true;
    navigator.replace(screen);
    onMenuItemFocus(press);
  };
  const renderNavItems = (items: NavItem[], position: "left" | "center" | "right") => (
    <NavBarItems
      homeItemId={homeItem?.id}
      nav_items={items}
      onNavigationItemBlur={({ id }) => update((entries) => blurEntry(entries, id))}
      onNavigationItemFocus={({ id }) => {
        topMenuFocusManager.postTopMenuReceivedFocus();
        update((entries) => selectEntry(entries, id));
      }}
      onNavigationItemPress={onNavigationItemPress}
      position={position}
      selectedItem={findItemByTarget(mappingData, selected)?.navigationItem}
    />
  );
  const margin = (side: string) => asNumber(styles[`menu_items_margin_${side}`]);
  return (
    <FocusableGroup id={menuGroupId}>
      <TVEventHandlerComponent takesBack tvEventHandler={handleRemoteEvent}>
        <Background testID="TopMenuBar__root">
          {renderNavItems(left, "left")}
          <View style={FILL}>
            {isShouldDisplayHeader(canGoBack, styles) && <ScreenNavHeader />}
            {!canGoBack && (
              <View
                style={[
                  FILL,
                  {
                    justifyContent: asAlignment(styles.menu_alignment),
                    marginTop: margin("top"),
                    marginBottom: margin("bottom"),
                    marginLeft: margin("left"),
                    marginRight: margin("right"),
                  },
                ]}
              >
                {renderNavItems(centre, "center")}
              </View>
            )}
          </View>
          {renderNavItems(right, "right")}
        </Background>
      </TVEventHandlerComponent>
    </FocusableGroup>
  );
}

/**
 * Apple TV's menu. The system moves the focus through it. The remote's Menu button moves the focus to the menu, then
 * goes home, then leaves the app.
 */
export function DefaultNavigation({ isVisible, focused, navigationProps }: TopMenuBarProps) {
  const styles = useMenuStyles();
  const homeId = useHomeRiver()?.id;
  const { canGoBack } = useNavigation();
  const isHidden = !isVisible || isShouldHideMenu(canGoBack(), styles);
  if (isHidden || !navigationProps) return null;
  const { selected, nav_items } = navigationProps;
  return (
    <FocusableGroup id="RootWrapperComponent-Navigation">
      <Menu focused={focused} homeId={homeId} menuProps={{ selected, nav_items }} />
    </FocusableGroup>
  );
}
