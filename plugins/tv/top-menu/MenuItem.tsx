import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { useMemo } from "react";
import { MenuLabel } from "./MenuLabel";
import { pickStyles } from "./menuRules";

interface MenuItemProps {
  item: NavItem;
  selected: string | undefined;
  styles: ConfigurationValues;
  focused: boolean;
}

/** One of the app's sections. */
export function MenuItem({ item, selected, styles, focused }: MenuItemProps) {
  const { localized_label: label } = useLocalizedStrings({ localizations: item.localizations });
  const labelStyles = useMemo(() => pickStyles(styles, "menu_items_label"), [styles]);
  return (
    <MenuLabel
      isFocused={focused}
      isSelected={item.data?.target === selected}
      styles={labelStyles}
      title={label || item.title}
    />
  );
}
