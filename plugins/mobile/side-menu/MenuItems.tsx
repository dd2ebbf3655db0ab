/*
 * Draws the list of sections in the side menu. The list marks the row whose target equals the
 * selected one and passes the shared styles and the press handler on to each row, which picks its
 * look by that mark and reports its item when pressed. The list is memoised, so its props decide
 * when it is drawn again.
 */
import type { ConfigurationValues, NavItem } from "@sunvale/config/formats";
import { colourOf } from "@sunvale/config/values/transforms";
import { SafeAreaView } from "@sunvale/foundation/device/safeArea";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { memo } from "react";
import { ScrollView, StyleSheet, Text, TouchableHighlight, View } from "react-native";
import { readTextStyle } from "../../shared/textStyle";
import { useNavItemLabel } from "../../shared/useNavItemLabel";
import { MenuIcon } from "../MenuIcon";

/**
 * The props are compared by identity, so a caller that passes a new array, style object or handler
 * on each render makes the list draw again.
 */
interface MenuItemsProps {
  styleAssets: ConfigurationValues | null | undefined;
  items: readonly NavItem[];
  /**
   * The target of the current section, compared with `data.target` and not with the item's `id`.
   */
  selected: string | undefined;
  onItemSelected: (item: NavItem) => void;
}

/**
 * For each look, `text` goes to `readTextStyle`, `color` is the key of the configured colour, and
 * `fallback` serves when that gives none.
 */
const LOOKS = {
  plain: { text: "*_cell", color: "cell_text_color", fallback: "#FFFFFFFF" },
  selected: { text: "*_cell_selected", color: "cell_selected_text_color", fallback: "#888888" },
};

/**
 * Used for both the image and its box. The box is drawn even without an icon, so the labels stay
 * aligned.
 */
const ICON_SIZE = 44;

function MenuRow({
  item,
  isSelected,
  styleAssets,
  onItemSelected,
}: Pick<MenuItemsProps, "styleAssets" | "onItemSelected"> & {
  item: NavItem;
  isSelected: boolean;
}) {
  const icon = asText(item.assets?.icon);
  const look = LOOKS[isSelected ? "selected" : "plain"];
  const background =
    styleAssets?.[isSelected ? "cell_selected_background_color" : "cell_background_color"];
  // Two hooks are called within this markup, so no early return or condition may come before them.
  // The safe area is kept on the side where the row begins, right in right-to-left languages.
  return (
    <TouchableHighlight
      aria-selected={isSelected}
      onPress={() => onItemSelected(item)}
      role="menuitem"
      style={[
        sheet.row,
        {
          backgroundColor: colourOf(background),
          borderRightColor: colourOf(styleAssets?.side_menu_right_border_color) ?? "transparent",
          borderBottomColor: colourOf(styleAssets?.cell_separator_color) ?? "transparent",
          marginBottom: toNumberWithDefaultZero(styleAssets?.cell_separator_margin),
        },
      ]}
      underlayColor="rgba(0,0,0,0.2)"
    >
      <SafeAreaView edges={[useIsRTL() ? "right" : "left"]} style={sheet.content}>
        <View style={sheet.icon}>{icon && <MenuIcon size={ICON_SIZE} uri={icon} />}</View>
        <Text
          numberOfLines={1}
          style={[
            sheet.label,
            readTextStyle("sideMenu", look.text, (key) => styleAssets?.[key], {
              fontSize: 17,
              color: colourOf(styleAssets?.[look.color]) ?? look.fallback,
            }),
          ]}
        >
          {useNavItemLabel(item)}
        </Text>
      </SafeAreaView>
    </TouchableHighlight>
  );
}

/** The app's sections, one below the other; they are not drawn again while the drawer moves. */
export const MenuItems = memo(({ items, selected, ...row }: MenuItemsProps) => (
  <ScrollView role="menu">
    <SafeAreaView edges={["bottom"]}>
      {items.map((item) => (
        <MenuRow {...row} isSelected={item.data?.target === selected} item={item} key={item.id} />
      ))}
    </SafeAreaView>
  </ScrollView>
));

const sheet = StyleSheet.create({
  row: {
    height: 48,
    paddingHorizontal: 8,
    borderRightWidth: 1,
    borderBottomWidth: 0.5,
    borderStyle: "solid",
  },
  content: { flex: 1, flexDirection: "row", alignItems: "center" },
  icon: { width: ICON_SIZE, height: ICON_SIZE },
  label: { flex: 1, paddingHorizontal: 9, paddingBottom: 3 },
});
