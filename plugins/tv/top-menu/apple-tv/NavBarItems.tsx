/*
 * Draws one section of the menu: left, center or right. Each nav item is paired with the component
 * that shows it, and drawItem gives that component its id, its selected state and its focus
 * handlers. Focus moves scroll the section through show and showCurrentOnceLeft before they are
 * passed on to the parent, while presses go straight to it. The center sits in a scrolling Track,
 * the sides in a plain row.
 */
import type { NavItem } from "@sunvale/config/formats";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { Track, type TrackHandle } from "@sunvale/rendering/focus/track/Track";
import { groupIdsOf } from "@sunvale/rendering/focus/tvos/groups";
import { type ComponentType, useMemo, useRef } from "react";
import { View } from "react-native";
import { MenuItem as Label } from "../MenuItem";
import { useMenuStyles } from "../menuContext";
import { setComponentForNavItem } from "../menuRules";
import { NavBarIcon } from "../NavBarIcon";
import { NavBarItem as Icon } from "../NavBarItem";
import { sectionsInSight } from "../sectionsInSight";
import { alignedRow, asNumber } from "../styleValues";
import { FocusableNavBarItem } from "./FocusableNavBarItem";
import { focusableItemIdByData } from "./menuRecord";
import { menuGroupId } from "./useMappingData";

interface ItemProps {
  navItem: NavItem;
  isSelected: boolean;
  isLast: boolean;
  focus: {
    id: string;
    preferredFocus: boolean;
    onFocus: () => void;
    onBlur: () => void;
    onPress: () => void;
  };
}

/** When several items open the current screen, only one of them is selected. */
const selectedTarget = ({ navItem, isSelected }: ItemProps) =>
  isSelected ? navItem.data?.target : "";

const NavBarItem = (props: ItemProps) => (
  <FocusableNavBarItem {...props.focus} testID="TopMenuBar__NavBarItem">
    {(isFocused) => (
      <Icon focused={isFocused} navItem={props.navItem} selected={selectedTarget(props)} />
    )}
  </FocusableNavBarItem>
);

/**
 * The gutter is a sibling of the focusable item, so the gap is not part of what takes the focus.
 * Three labels get two gutters, as the last one has none.
 */
function MenuItem(props: ItemProps) {
  const styles = useMenuStyles();
  return (
    <>
      <FocusableNavBarItem {...props.focus} testID="TopMenuBar__MenuItem">
        {(isFocused) => (
          <Label
            focused={isFocused}
            item={props.navItem}
            selected={selectedTarget(props)}
            styles={styles}
          />
        )}
      </FocusableNavBarItem>
      {!props.isLast && <View style={{ width: asNumber(styles.menu_items_gutter) }} />}
    </>
  );
}

/**
 * Kept outside the component so that it is one constant object: the useMemo in NavBarItems depends
 * on nav_items alone. The three views must accept the same ItemProps.
 */
const VIEWS: Record<"Button" | "Icon" | "Label", ComponentType<ItemProps>> = {
  Button: NavBarItem,
  Icon: NavBarIcon,
  Label: MenuItem,
};

export interface ItemPress {
  item: NavItem;
  index: number;
  isHome: boolean;
}

interface NavBarItemsProps {
  nav_items: NavItem[];
  position: "left" | "center" | "right";
  selectedItem: NavItem | undefined;
  homeItemId: string | undefined;
  onNavigationItemFocus: (item: NavItem) => void;
  onNavigationItemBlur: (item: NavItem) => void;
  onNavigationItemPress: (press: ItemPress) => void;
}

export function NavBarItems({
  nav_items,
  position,
  selectedItem,
  homeItemId,
  ...on
}: NavBarItemsProps) {
  const { menu_alignment } = useMenuStyles();
  const isRTL = useIsRTL();
  const track = useRef<TrackHandle>(null);
  const items = useMemo(() => setComponentForNavItem(nav_items, VIEWS), [nav_items]);
  // Has to stay below the hooks above: React needs them to run in the same order on a render with
  // no items and on a later one with some.
  if (nav_items.length === 0) return null;
  const selectedId = focusableItemIdByData(selectedItem);
  // findIndex gives -1 when the selected item is undefined or belongs to another section; the
  // index then becomes 0, so the Track starts at its first item.
  const current = Math.max(
    0,
    items.findIndex((item) => focusableItemIdByData(item) === selectedId),
  );
  // The last argument is a function, so the focus is looked up when sectionsInSight asks and not
  // fixed at render time.
  const { show, showCurrentOnceLeft } = sectionsInSight(track, current, () =>
    groupIdsOf(focusManager.focused?.scope).includes(menuGroupId),
  );
  // Takes component out of the item, so the handlers and the view receive the nav item without it.
  const drawItem = (
    { component: Item, ...item }: NavItem & { component: ComponentType<ItemProps> },
    index: number,
  ) => {
    // An item "7" with target "films" gets the id "7.films"; without a target it stays "7".
    const id = focusableItemIdByData(item) ?? "";
    // An item without a target can be selected too, but does not ask for the preferred focus.
    const isSelected = id === selectedId;
    return (
      <Item
        focus={{
          id,
          preferredFocus: isSelected && Boolean(item.data?.target),
          onFocus() {
            show(index);
            on.onNavigationItemFocus(item);
          },
          onBlur() {
            showCurrentOnceLeft();
            on.onNavigationItemBlur(item);
          },
          onPress: () => on.onNavigationItemPress({ item, index, isHome: item.id === homeItemId }),
        }}
        isLast={index === items.length - 1}
        isSelected={isSelected}
        key={item.id}
        navItem={item}
      />
    );
  };
  const testID = `navBarItems-${position}`;
  // The side rows mount no Track, so the track ref stays null there although their items still
  // call show and showCurrentOnceLeft.
  return position === "center" ? (
    <View style={{ flex: 1, flexDirection: "row", overflow: "hidden" }} testID={testID}>
      <Track
        contentContainerStyle={alignedRow(menu_alignment)}
        data={items}
        drawItem={drawItem}
        horizontal
        initialScrollIndex={current}
        isRTL={isRTL}
        keyExtractor={({ id }) => id}
        ref={track}
      />
    </View>
  ) : (
    <View style={{ flexDirection: "row", alignItems: "center" }} testID={testID}>
      {items.map(drawItem)}
    </View>
  );
}
