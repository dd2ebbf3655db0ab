import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { useMemo } from "react";
import { useNavItemLabel } from "../../shared/useNavItemLabel";
import { MenuLabel } from "./MenuLabel";
import { pickStyles } from "./menuRules";

interface MenuItemProps {
  item: NavItem;
  selected: string | undefined;
  styles: ConfigurationValues;
  focused: boolean;
}

/** Limits long names, so that the neighbouring sections stay visible. */
const MAX_WIDTH = 480;

/** One of the app's sections. */
export function MenuItem({ item, selected, styles, focused }: MenuItemProps) {
  const labelStyles = useMemo(() => pickStyles(styles, "menu_items_label"), [styles]);
  return (
    <MenuLabel
      isFocused={focused}
      maxWidth={MAX_WIDTH}
      isSelected={item.data?.target === selected}
      styles={labelStyles}
      testID="TopMenuBar__MenuItem__MenuLabel"
      title={useNavItemLabel(item)}
    />
  );
}
