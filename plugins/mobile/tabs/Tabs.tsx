/*
 * Draws the bar of tabs in one of two layouts. In the "fixed" and "dynamic" modes the tabs lie in
 * a horizontal list, which is measured first and then handed to a hook together with the refs it
 * needs to centre the selected tab. In other modes the tabs share the bar's width equally and
 * nothing scrolls. Selection lives in the parent, which passes the active tab down and gets
 * presses back.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { MeasuredBox } from "@sunvale/rendering/views/MeasuredBox";
import { Fragment, memo, useMemo } from "react";
import {
  type LayoutChangeEvent,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from "react-native";
import { type TabsConfiguration, useConfiguration } from "./configuration";
import { getShadow } from "./shadow";
import { TabCell } from "./TabCell";
import { useCentredTab } from "./useCentredTab";

interface TabsProps {
  tabs: FeedEntry[];
  activeTab: FeedEntry;
  setActiveTab: (tab: FeedEntry) => void;
  onTabsSelectorLayout: (event: LayoutChangeEvent) => void;
}

/**
 * Values other than these two, "left" included, fall back to "flex-start".
 */
const ALIGNMENTS = new Map<string, ViewStyle["justifyContent"]>([
  ["center", "center"],
  ["right", "flex-end"],
]);

/**
 * The row grows to the width of the list, which itself fills the visible part. Without that, a few
 * narrow tabs would leave justifyContent no free space to distribute.
 */
const getStyles = (configuration: TabsConfiguration) =>
  StyleSheet.create({
    bar: {
      flexDirection: "row",
      backgroundColor: configuration.tab_bar_background_color,
      ...getShadow(configuration),
    },
    row: {
      flexGrow: 1,
      flexDirection: "row",
      justifyContent: ALIGNMENTS.get(configuration.display_mode_tabs_alignment) ?? "flex-start",
      paddingHorizontal: configuration.tab_bar_padding_horizontal,
    },
  });

export const Gutter = ({ width }: { width: number }) => <View style={{ width }} />;

const FILLING = { flexGrow: 1 };
/**
 * Gives each tab an equal part of the bar, and lets the measured box take the bar's whole width.
 */
const SHARE = { flex: 1 };

/** The width of a tab in a row that scrolls. A tab as wide as its label ends inside the row's visible part. */
function getTabFrame(configuration: TabsConfiguration, visibleWidth: number): ViewStyle {
  const { display_mode, display_mode_tab_width, tab_bar_padding_horizontal } = configuration;
  if (display_mode === "fixed") return { width: display_mode_tab_width };
  // This is an upper limit, so short labels keep their own width. With 390 visible and a padding
  // of 10 on each side, a tab can be at most 370 wide and its label is cut off there.
  return { maxWidth: visibleWidth - 2 * tab_bar_padding_horizontal };
}

/** Tabs that may need more room than the screen has. */
function ScrollingTabs({
  tabs,
  activeTab,
  setActiveTab,
  visibleWidth,
}: TabsProps & { visibleWidth: number }) {
  const configuration = useConfiguration();
  // The frame keeps its identity until the configuration or the width changes, which lets the
  // memoized cells skip renders.
  const tabFrame = useMemo(
    () => getTabFrame(configuration, visibleWidth),
    [configuration, visibleWidth],
  );
  // The hook's refs go to the outer view, the list, the row and the active tab. The `selected` ref
  // moves to another cell when the active tab changes, and the id is passed as a string, as in the
  // cells' keys.
  const { list, frame, row, selected } = useCentredTab(String(activeTab.id), visibleWidth);
  return (
    <View ref={frame}>
      <ScrollView
        contentContainerStyle={FILLING}
        horizontal
        ref={list}
        showsHorizontalScrollIndicator={false}
      >
        <View ref={row} style={useMemo(() => getStyles(configuration).row, [configuration])}>
          {tabs.map((tab, index) => (
            <Fragment key={String(tab.id)}>
              {index > 0 && <Gutter width={configuration.tab_bar_gutter} />}
              <TabCell
                frame={tabFrame}
                handleOnPress={setActiveTab}
                ref={tab.id === activeTab.id ? selected : undefined}
                selected={tab.id === activeTab.id}
                tab={tab}
              />
            </Fragment>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

export const Tabs = memo(function Tabs(props: TabsProps) {
  const configuration = useConfiguration();
  const { tabs, activeTab, setActiveTab, onTabsSelectorLayout } = props;
  const { width } = useWindowDimensions();
  // An unknown display mode counts as not scrolling, so its tabs share the width.
  const isScrolling = ["fixed", "dynamic"].includes(configuration.display_mode);
  // The window's width serves as the expected width of the list until the box has its own measure.
  // The bar's layout event goes to the parent, which thereby learns the height of the tabs.
  return (
    <View
      onLayout={onTabsSelectorLayout}
      role="tablist"
      style={useMemo(() => getStyles(configuration).bar, [configuration])}
    >
      {isScrolling ? (
        <MeasuredBox expectedWidth={width} style={SHARE}>
          {(visibleWidth) => <ScrollingTabs {...props} visibleWidth={visibleWidth} />}
        </MeasuredBox>
      ) : (
        tabs.map((tab) => (
          <TabCell
            frame={SHARE}
            handleOnPress={setActiveTab}
            key={String(tab.id)}
            selected={tab.id === activeTab.id}
            tab={tab}
          />
        ))
      )}
    </View>
  );
});
