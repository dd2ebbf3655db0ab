/*
 * Draws one tab and carries out its press. The press handler looks up the target's screen in the
 * store and then takes one of four ways: an address outside the app, a modal, a return within the
 * section, or a replacement of the current screen. The first two leave the selection alone, while
 * the last two move it before navigating. Sizes, layout and selection come from the bar through
 * the props; the tab keeps no state of its own.
 */
import type { ConfigurationValues, LayoutScreen, NavItem } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import {
  useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { logger } from "@sunvale/foundation/logging/loggers";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import type { StoreState } from "@sunvale/foundation/store/model";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { Pressable, StyleSheet, Text, View } from "react-native";
import { useSelector } from "react-redux";
import { readTextStyle } from "../../shared/textStyle";
import { useNavItemLabel } from "../../shared/useNavItemLabel";
import { MenuIcon } from "../MenuIcon";
import { addressOf, destinationOf } from "../menuTargets";
import { getIcons, getRootScreenId } from "./tabRules";

export interface TabProps {
  item: NavItem;
  selected: boolean;
  /**
   * Called before the navigator is asked, so the bar answers the press at once.
   */
  setSelected: () => void;
  /** Called when the navigator does not open the tab's screen, as when a hook refuses. */
  onRefused: () => void;
  navigator: Navigator;
  configuration: ConfigurationValues;
  tabWidth: number;
  /**
   * The height of the tab alone, without the bar's border and bottom inset.
   */
  tabHeight: number;
  horizontalLayout: boolean;
}

/**
 * Gives undefined for a target without a screen. A modal tab then opens nothing, while an ordinary
 * tab still asks the navigator to replace.
 */
export const selectedRiverSelector =
  (screenId: string | undefined) =>
  ({ rivers }: StoreState): LayoutScreen | undefined =>
    ownMember(rivers, screenId);

/**
 * The hooks run while the tab renders and the returned handler uses what they found, since hooks
 * cannot be called during a press.
 */
function usePress({ item, setSelected, onRefused, navigator }: TabProps): () => void {
  const { sendMenuClickEvent } = useAnalytics();
  const send = useSendAnalyticsEventWithFunction();
  const target = item.data?.target;
  const screen = useSelector(selectedRiverSelector(target));

  return () => {
    // Sent before the cases part, so presses that open an address, or nothing, are counted too.
    send({ sendAnalyticsFunction: sendMenuClickEvent, extraProps: { item } });
    const address = addressOf(item);
    // An address takes precedence over the modal setting, and returning here keeps the tab of the
    // screen that is still shown.
    if (address) return openOutside(address, logger);
    if (item.general?.presentation_type === "modal") {
      // The return after this line also holds without a screen: a modal tab does not fall through
      // to `replace`.
      if (screen) navigator.openModal({ item: screen });
      return;
    }

    // The order matters: a refusal undoes a selection already made. If the navigator refused at
    // once and the tab were selected afterwards, the refused tab would stay selected.
    setSelected();
    const { currentRoute } = navigator;
    // At "/river/home/river/a" the root is "home", so pressing that tab goes back and pressing
    // "films" replaces. With nothing to go back to, even the section's own tab replaces its
    // screen.
    if (navigator.canGoBack() && getRootScreenId(currentRoute) === target) {
      // "/river/home/river/a" has two screens and is not deep; a further "/river/b" makes three,
      // and the last argument becomes true.
      const isDeep = getPathAttributes({ pathname: currentRoute }).length > 2;
      return navigator.goBack(false, false, isDeep);
    }
    navigator.replace(destinationOf(item, screen), { onRefused });
  };
}

const ICON_SIZE = 24;

export const HorizontalGap = ({ configuration }: Pick<TabProps, "configuration">) => (
  <View
    style={{ width: toNumberWithDefaultZero(configuration.separator_width_for_horizontal_layout) }}
  />
);

/**
 * Later styles win: the configured text style stands last and overrides the sheet's font size and
 * line height where it sets them.
 */
function Label({ item, selected, configuration, horizontalLayout }: TabProps) {
  const color = configuration[selected ? "title_active_font_color" : "title_default_font_color"];
  return (
    <Text
      // The tabs share the width of the screen: larger labels would be cut off.
      maxFontSizeMultiplier={1.2}
      numberOfLines={1}
      style={[
        sheet.label,
        horizontalLayout && sheet.labelBeside,
        readTextStyle("bottomTabs", "title", (key) => configuration[key], {
          color: asText(color),
        }),
      ]}
    >
      {useNavItemLabel(item)}
    </Text>
  );
}

/** The colour of Android's touch ripple; the menu's colour when the key is missing. */
function getRipple(configuration: ConfigurationValues) {
  // A key that is present but gives no text means no ripple at all; the fallback colour is for
  // configurations that lack the key.
  const color =
    "ripple_color" in configuration ? asText(configuration.ripple_color) : "rgba(0, 255, 0, 0.1)";
  return color ? { color, borderless: true } : undefined;
}

/** One of the app's sections. */
export function Tab(props: TabProps) {
  const { item, selected, configuration, tabWidth, tabHeight, horizontalLayout } = props;
  const icons = getIcons(item.assets);
  // Without a label the gap goes as well, so the icon stays in the middle of the tab.
  const hasLabel = Boolean(configuration.title_label_toggle);
  return (
    <Pressable
      android_ripple={getRipple(configuration)}
      aria-selected={selected}
      onPress={usePress(props)}
      role="tab"
      style={({ pressed }) => [
        sheet.tab,
        horizontalLayout && sheet.row,
        { width: tabWidth, height: tabHeight, opacity: pressed ? 0.6 : 1 },
      ]}
      testID="tabContentWrapper"
    >
      <MenuIcon size={ICON_SIZE} uri={selected ? icons.selected : icons.default} />
      {hasLabel && horizontalLayout && <HorizontalGap configuration={configuration} />}
      {hasLabel && <Label {...props} />}
    </Pressable>
  );
}

/**
 * Tabs do not shrink, so they keep the computed width even when the row is wider than the bar. A
 * label beside the icon does shrink, so a long one is cut instead of pushing the icon out.
 */
const sheet = StyleSheet.create({
  tab: { flexShrink: 0, alignItems: "center", justifyContent: "center", paddingHorizontal: 4 },
  row: { flexDirection: "row" },
  label: { maxWidth: "100%", marginTop: 2, fontSize: 10, lineHeight: 14, textAlign: "center" },
  labelBeside: { flexShrink: 1, marginTop: 0, lineHeight: 32 },
});
