import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { Fragment, memo, useMemo } from "react";
import { type LayoutChangeEvent, ScrollView, StyleSheet, View, type ViewStyle } from "react-native";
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

const ALIGNMENTS = new Map<string, ViewStyle["justifyContent"]>([
  ["center", "center"],
  ["right", "flex-end"],
]);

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

/** Tabs that may need more room than the screen has. */
function ScrollingTabs({ tabs, activeTab, setActiveTab }: TabsProps) {
  const configuration = useConfiguration();
  const { display_mode, display_mode_tab_width, tab_bar_gutter } = configuration;
  const { list, frame, row, selected } = useCentredTab(String(activeTab.id));
  return (
    <View ref={frame} style={{ flex: 1 }}>
      <ScrollView
        contentContainerStyle={FILLING}
        horizontal
        ref={list}
        showsHorizontalScrollIndicator={false}
      >
        <View ref={row} style={useMemo(() => getStyles(configuration).row, [configuration])}>
          {tabs.map((tab, index) => (
            <Fragment key={String(tab.id)}>
              {index > 0 && <Gutter width={tab_bar_gutter} />}
              <TabCell
                handleOnPress={setActiveTab}
                ref={tab.id === activeTab.id ? selected : undefined}
                selected={tab.id === activeTab.id}
                tab={tab}
                width={display_mode === "fixed" ? display_mode_tab_width : undefined}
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
  const isScrolling = ["fixed", "dynamic"].includes(configuration.display_mode);
  return (
    <View
      onLayout={onTabsSelectorLayout}
      role="tablist"
      style={useMemo(() => getStyles(configuration).bar, [configuration])}
    >
      {isScrolling ? (
        <ScrollingTabs {...props} />
      ) : (
        tabs.map((tab) => (
          <TabCell
            handleOnPress={setActiveTab}
            key={String(tab.id)}
            selected={tab.id === activeTab.id}
            tab={tab}
            width="share"
          />
        ))
      )}
    </View>
  );
});
