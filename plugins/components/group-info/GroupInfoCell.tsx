/*
 * Draws a group's own feed data, not its entries, as a single cell. useGroupInfo turns
 * configuration, theme and feed into a container style and an item, and GroupInfoCell then decides
 * whether anything is shown. On Android TV and tvOS the cell is rendered directly in its default
 * state; elsewhere it goes through PressableInfo, which adds the tap handler. Loading is reported
 * once after mounting, even when nothing is drawn.
 */
import { applyTransform } from "@sunvale/config/values/transforms";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useLayoutConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { isAndroidTVPlatform, isTvOSPlatform } from "@sunvale/host/platform";
import { findCellStyle } from "@sunvale/rendering/cells/cellUtils";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useCellClick } from "@sunvale/rendering/taps/useCellClick";
import { useEffect, useMemo, useRef } from "react";
import { View, type ViewStyle } from "react-native";
import { boxStyle } from "../shared/boxStyle";
import { PressableCell } from "../shared/touch/TouchCell";
import { getManifest } from "./manifest";

/** The layout tool writes switches as texts. */
const readSwitch = applyTransform("switch");

const FILL: ViewStyle = { flex: 1 };

function useGroupInfo({ component, orvoPipesData }: UIComponentProps) {
  const theme = useTheme();
  const { styles, rules, localizations } = useLayoutConfiguration(component, getManifest());
  const container = useMemo<ViewStyle>(
    () => ({ flexDirection: "row", ...boxStyle(styles, theme) }),
    [styles, theme],
  );
  const feed = orvoPipesData?.data;
  // An empty override counts as not set, so the feed's title is used. Without a feed the item
  // holds nothing but the title.
  const title = localizations.title_override || feed?.title;
  // The title is written over the feed's own one. The memo keeps the same item object until the
  // feed data or the title changes.
  const item = useMemo<FeedEntry>(() => ({ ...feed, title }), [feed, title]);
  return { container, item, hidesWithoutData: Boolean(rules.hide_component_if_data_is_empty) };
}

function PressableInfo({
  item,
  isPressable,
  ...props
}: UIComponentProps & { item: FeedEntry; isPressable: boolean }) {
  const { component, orvoPipesData, CellRenderer } = props;
  // This hook has to stay above the early return, since hooks must run in the same order on every
  // render.
  const open = useCellClick({ item, component, orvoPipesData });
  if (!CellRenderer) return null;
  return (
    <PressableCell
      CellRenderer={CellRenderer}
      entry={item}
      key={item.id}
      open={isPressable ? open : undefined}
      style={FILL}
    />
  );
}

/** A group's header: one cell that shows the feed's own data, and never gets the remote's focus. */
export function GroupInfoCell(props: UIComponentProps) {
  const { component, CellRenderer, onLoadFinished, groupHasData } = props;
  const { container, item, hidesWithoutData } = useGroupInfo(props);
  const { cellStyles } = usePickFromState("cellStyles");
  const style = findCellStyle(component, cellStyles);
  const report = useRef(onLoadFinished);
  // The empty dependency list makes this run once per mount, with the callback of the first
  // render. It stands above the returns below, so a header that draws nothing still reports and
  // does not hold up its group.
  useEffect(() => report.current?.(), []);
  // Only an explicit false hides the header; while groupHasData is undefined it stays visible.
  if (hidesWithoutData && groupHasData === false) return null;
  // The built-in cell has a picture, which would be as wide as the screen here.
  if (!style?.plugin_identifier) return null;
  const isForRemote = isAndroidTVPlatform() || isTvOSPlatform();
  // Only a cell with a button can be pressed.
  const hasButton = Boolean(readSwitch(style.configuration?.styles?.button_element_switch));
  return (
    <View key={component.id} style={container} testID={component.id}>
      {isForRemote ? (
        CellRenderer && <CellRenderer item={item} state="default" />
      ) : (
        <PressableInfo {...props} isPressable={hasButton} item={item} />
      )}
    </View>
  );
}
