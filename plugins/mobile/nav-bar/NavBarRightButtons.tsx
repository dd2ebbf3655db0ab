/*
 * Draws the buttons at the right end of the bar from its navigation items. NavItemButton picks the
 * component by the item's type: DefaultButton for the type button, otherwise the module of the
 * plugin with that identifier. Whichever is picked receives the same props, and each item stands
 * in a PartBoundary of its own.
 */
import type { NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import {
  type useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { logger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { findPluginByIdentifier } from "@sunvale/foundation/plugins/lookup";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { type ComponentType, useState } from "react";
import { Image, View } from "react-native";
import type { NavBarPluginProps } from "../shell";
import { Touchable } from "../Touchable";
import { navBarStyles } from "./navBarStyles";

export const navBarLogger = logger.addSubsystem("navBar");

/** The props of each button in the bar, including buttons of other plugins. */
export interface NavItemButtonProps {
  navItem: NavItem;
  closeMenu: () => void;
  sendOnNavItemClickEvent: ReturnType<typeof useAnalytics>["sendOnNavItemClickEvent"];
}

type NavBarRightButtonsProps = Omit<NavItemButtonProps, "navItem"> &
  Pick<NavBarPluginProps, "styles"> & { nav_items: NavItem[] };

/** Opens the screen that the item names. */
export function DefaultButton({ navItem, closeMenu, sendOnNavItemClickEvent }: NavItemButtonProps) {
  const navigator = useNavigation();
  const { rivers } = usePickFromState("rivers");
  const sendEvent = useSendAnalyticsEventWithFunction();
  // The props shared with the buttons of plugins carry no styles, so this sheet is made without
  // the bar's.
  const sheet = navBarStyles(null);
  const open = () => {
    // The event and the closing of the menu come before the lookup, so they happen even if the
    // item names no screen.
    sendEvent({
      sendAnalyticsFunction: sendOnNavItemClickEvent,
      extraProps: { item: navItem },
    });
    closeMenu();
    const screen = ownMember(rivers, navItem.data?.target);
    if (!screen) {
      navBarLogger.warning({ message: "The button names no screen", data: { id: navItem.id } });
      return;
    }
    // Either side can ask for a modal: the item by its presentation_type or the screen by its
    // transition_type.
    const isModal = [navItem.general?.presentation_type, screen.general?.transition_type].includes(
      "modal",
    );
    if (isModal) navigator.openModal({ item: screen });
    else navigator.push(screen);
  };
  return (
    <Touchable onPress={open} style={sheet.itemBox} testID={navItem.id}>
      <Image
        fadeDuration={0}
        resizeMode="contain"
        source={{ uri: asText(navItem.assets?.icon) }}
        style={sheet.icon}
      />
    </Touchable>
  );
}

export function NavItemButton(props: NavItemButtonProps) {
  const { navItem } = props;
  const { plugins } = usePickFromState("plugins");
  // A component is itself a function, and useState would call it if it were passed directly;
  // returned from the initializer, it is stored as it is. The lookup and its warning thus belong
  // to the mounting of a button and are not repeated at each render.
  const [Button] = useState<ComponentType<NavItemButtonProps> | null>(() => {
    if (navItem.type === "button") return DefaultButton;
    const module = findPluginByIdentifier(navItem.type, plugins)?.module;
    if (isComponent<NavItemButtonProps>(module)) return module;
    const message = `could not find button for ${navItem.type}`;
    navBarLogger.warning({ message, data: { navItem } });
    return null;
  });
  // An item without a component draws nothing and leaves its neighbours in place.
  return Button && <Button {...props} />;
}

export function NavBarRightButtons({ nav_items, styles, ...props }: NavBarRightButtonsProps) {
  if (nav_items.length === 0) return null;
  return (
    <View style={navBarStyles(styles).rightGroup}>
      {nav_items.map((navItem) => (
        <PartBoundary drawnFrom={[navItem]} key={navItem.id}>
          <NavItemButton navItem={navItem} {...props} />
        </PartBoundary>
      ))}
    </View>
  );
}
