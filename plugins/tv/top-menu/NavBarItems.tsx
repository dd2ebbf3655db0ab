import type { NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type RefObject, useRef } from "react";
import { View } from "react-native";
import { isButtonItem } from "./menuRules";
import { NavBarIcon } from "./NavBarIcon";
import { NavBarItem } from "./NavBarItem";

interface NavBarItemsProps {
  items: NavItem[];
  buttons: Buttons;
  position: "left" | "right";
  selected: string | undefined;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

type Buttons = Map<string, RefObject<FocusElement | null>>;

/** A ref for each button, which stays the same while the menu is drawn. */
export function useButtons(items: NavItem[]): Buttons {
  const { current: buttons } = useRef<Buttons>(new Map());
  for (const item of items) {
    if (isButtonItem(item) && !buttons.has(item.id)) buttons.set(item.id, { current: null });
  }
  return buttons;
}

/** The pictures and buttons at one end of the menu. */
export function NavBarItems({
  items,
  buttons,
  position,
  selected,
  focused,
  parentFocus,
}: NavBarItemsProps) {
  const navigator = useNavigation();
  const { rivers } = usePickFromState("rivers");
  const outer = useReadingOrder(parentFocus);
  useInitialFocus(focused, buttons.get(items.find(isButtonItem)?.id ?? ""), {});
  if (items.length === 0) return null;

  /** The neighbouring button. With a picture in between, the focus leaves the group instead of jumping over it. */
  const neighbour = (index: number, end: "nextFocusLeft" | "nextFocusRight") => {
    const item = items[index];
    return (item && buttons.get(item.id)) ?? outer[end];
  };
  const open = ({ data }: NavItem) => {
    const screen = ownMember(rivers, data?.target);
    if (screen) navigator.replace(screen);
  };
  return (
    <View style={{ flexDirection: "row", alignItems: "center" }} testID={`navBarItems-${position}`}>
      {items.map((item, index) =>
        isButtonItem(item) ? (
          <Focusable
            id={item.id}
            key={item.id}
            nextFocusDown={outer.nextFocusDown}
            nextFocusLeft={neighbour(index - 1, "nextFocusLeft")}
            nextFocusRight={neighbour(index + 1, "nextFocusRight")}
            nextFocusUp={outer.nextFocusUp}
            onPress={() => open(item)}
            ref={buttons.get(item.id)}
          >
            {(isFocused: boolean) => (
              <NavBarItem focused={isFocused} navItem={item} selected={selected} />
            )}
          </Focusable>
        ) : (
          <NavBarIcon key={item.id} navItem={item} />
        ),
      )}
    </View>
  );
}
