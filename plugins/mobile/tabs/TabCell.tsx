/*
 * Draws a single tab as a pressable frame around a one-line label, with colours that depend on
 * whether it is selected. The parent decides on selection and width; a press hands the whole feed
 * entry back to it.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memo, type Ref, useMemo } from "react";
import { Pressable, StyleSheet, Text, View, type ViewStyle } from "react-native";
import { type TabsConfiguration, useConfiguration } from "./configuration";
import { applyStringTransformation, getLabelStyle } from "./labels";

interface TabCellProps {
  tab: FeedEntry;
  selected: boolean;
  /**
   * Receives the tab itself, so the parent can pass one shared function to all cells. If that
   * function or `frame` changed identity on each render, memo could no longer spare the cells a
   * render.
   */
  handleOnPress: (tab: FeedEntry) => void;
  /** The tab's width. */
  frame: ViewStyle;
  /**
   * Lands on the outer Pressable, so whoever holds it measures the tab with its vertical padding.
   */
  ref?: Ref<View>;
}

/**
 * The frame carries the bar's vertical padding and the inner view carries the cell's own padding
 * and background, so the colour doesn't reach into the bar's padding. The underline is positioned
 * absolutely at the inner view's bottom edge and takes no room, so selecting a tab doesn't change
 * its height.
 */
const getStyles = (configuration: TabsConfiguration, selected: boolean) =>
  StyleSheet.create({
    frame: {
      paddingTop: configuration.tab_bar_padding_top,
      paddingBottom: configuration.tab_bar_padding_bottom,
    },
    tab: {
      alignItems: "center",
      justifyContent: "center",
      paddingTop: configuration.tab_cell_padding_top,
      paddingRight: configuration.tab_cell_padding_right,
      paddingBottom: configuration.tab_cell_padding_bottom,
      paddingLeft: configuration.tab_cell_padding_left,
      backgroundColor: selected
        ? configuration.tab_cell_background_color_active
        : configuration.tab_cell_background_color_default,
    },
    label: getLabelStyle(configuration, selected),
    underline: {
      position: "absolute",
      bottom: 0,
      left: 0,
      right: 0,
      height: configuration.tab_cell_indicator_height,
      backgroundColor: configuration.tab_cell_indicator_color,
    },
  });

/** One tab; the selected one is underlined. */
export const TabCell = memo(function TabCell({
  tab,
  selected,
  handleOnPress,
  frame,
  ref,
}: TabCellProps) {
  const configuration = useConfiguration();
  const styles = useMemo(() => getStyles(configuration, selected), [configuration, selected]);
  return (
    <Pressable
      aria-selected={selected}
      onPress={() => handleOnPress(tab)}
      ref={ref}
      role="tab"
      style={[styles.frame, frame]}
    >
      <View style={styles.tab}>
        <Text numberOfLines={1} style={styles.label}>
          {applyStringTransformation(tab.title, configuration.text_label_text_transform)}
        </Text>
        {selected && <View style={styles.underline} testID="underline" />}
      </View>
    </Pressable>
  );
});
