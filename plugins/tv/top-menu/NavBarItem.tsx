import type { NavItem } from "@sunvale/config/formats";
import { asText } from "@sunvale/foundation/values/text";
import { ImageElement } from "@sunvale/rendering/cells/elements/ImageElement";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import { useNavItemLabel } from "../../shared/useNavItemLabel";
import { itemState, type NavItemState } from "./menuRules";
import { sizeOr } from "./styleValues";

const ICONS: Record<NavItemState, string[]> = {
  default: ["icon"],
  focused: ["icon_focused"],
  selected: ["icon_selected"],
  selectedAndFocused: ["icon_selected_and_focused", "icon_selected"],
};

interface NavBarItemProps {
  navItem: NavItem;
  selected: string | undefined;
  focused: boolean;
}

/** A button beside the menu. */
export function NavBarItem({ navItem, selected, focused }: NavBarItemProps) {
  const { assets, styles } = navItem;
  const label = useNavItemLabel(navItem);
  const icons = ICONS[itemState(focused, selected, navItem.data?.target)];
  const uri = icons.map((name) => asText(assets?.[name])).find(Boolean);
  return (
    <PointerArea
      style={{
        width: sizeOr(60, styles?.width),
        height: sizeOr(60, styles?.height),
        marginTop: sizeOr(0, styles?.margin_top),
        marginBottom: sizeOr(0, styles?.margin_bottom),
        // React Native swaps these two in right-to-left languages.
        marginLeft: sizeOr(0, styles?.margin_left),
        marginRight: sizeOr(0, styles?.margin_right),
      }}
    >
      {uri && (
        <ImageElement
          accessibilityLabel={label}
          fadeDuration={0}
          style={{ width: "100%", height: "100%" }}
          uri={uri}
        />
      )}
    </PointerArea>
  );
}
