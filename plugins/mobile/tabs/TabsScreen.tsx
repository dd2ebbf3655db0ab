/*
 * Draws a feed's entries as a row of tabs with the selected entry's screen beneath it. The
 * layout's record gives the feed address, the loaded entries give the tabs, and the selected tab
 * gives the id of the screen to show. Configuration and tab visibility reach the layout through
 * two contexts, so both providers have to sit above it. With UI components configured, bar and
 * content are handed to a scrolling screen; otherwise they are stacked directly.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { useTabScreenAnalytics } from "@sunvale/foundation/analytics/screenAnalytics";
import { kindOfFailure } from "@sunvale/foundation/http/failures";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useEntryScreenId } from "@sunvale/foundation/pipes/useEntryScreenId";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import { RiverFooter } from "@sunvale/rendering/screens/touch/RiverFooter";
import { dequal } from "dequal";
import { memo, useState } from "react";
import { type LayoutChangeEvent, View } from "react-native";
import { usePublishedChoice } from "../../shared/NestedScreen";
import { useConfiguration, withConfigurationProvider } from "./configuration";
import { ScrollingScreen } from "./ScrollingScreen";
import { TabContent } from "./TabContent";
import { Tabs } from "./Tabs";
import { TabsVisibilityProvider, useTabsVisibility } from "./TabsVisibilityContext";

interface TabsScreenProps {
  screenData: LayoutScreen;
}

const FILL = { flex: 1 };

/**
 * The address in `data` wins over the one in `content`. A missing feed with an address counts as
 * expected unless the failure is a refusal, so other errors keep the loading state. Without an
 * address both flags are false.
 */
function useTabs({ data, ...screen }: LayoutScreen) {
  const address = asText(data?.source) ?? asText(memberOf(memberOf(screen, "content"), "src"));
  const feed = useFeedLoader({ feedUrl: address, mapping: data?.mapping });
  const isMissing = Boolean(feed.url) && !feed.data;
  const isRefused = isMissing && kindOfFailure(feed.error) === "refusal";
  return { tabs: feed.data?.entry, isRefused, isExpected: isMissing && !isRefused };
}

/**
 * The selected tab. The navigator keeps it for when the viewer comes back; if the feed has lost it, the first tab is
 * selected.
 */
function useActiveTab(tabs: FeedEntry[] | undefined) {
  const navigator = useNavigation();
  // The getter is passed uncalled: React runs it once, on mount, and later changes in the
  // navigator do not replace the choice made here.
  const [chosen, setActiveTab] = useState<{ id?: unknown } | null>(navigator.getNestedEntry);
  // Matching by id rather than by object keeps the selection when a reloaded feed brings new entry
  // objects.
  const activeTab = tabs?.find(({ id }) => id === chosen?.id) ?? tabs?.[0];
  return { activeTab, setActiveTab };
}

function useHeight() {
  const [height, setHeight] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
  return [height, measure] as const;
}

function TabsLayout({ screenData }: TabsScreenProps) {
  const { target } = useConfiguration();
  const { rivers } = usePickFromState("rivers");
  const { isTabsVisible } = useTabsVisibility();
  const { tabs, isRefused, isExpected } = useTabs(screenData);
  const { activeTab, setActiveTab } = useActiveTab(tabs);
  // `target` is `false` when not configured, hence the `||` that turns it into an empty text.
  const screenId = useEntryScreenId(activeTab) ?? (target || "");
  usePublishedChoice(activeTab, screenId);
  useTabScreenAnalytics({ activeTab });
  const [screenHeight, onScreenLayout] = useHeight();
  const [barHeight, onTabsSelectorLayout] = useHeight();
  // The hooks above have to run on every render, so no early return may move before them.
  if (isExpected) {
    return (
      <View onLayout={onScreenLayout} style={FILL}>
        <RiverFooter firstElementLoading flatListHeight={screenHeight} />
      </View>
    );
  }
  const components = screenData.ui_components ?? [];
  const hasUIComponents = components.length > 0;
  // An empty feed draws nothing, even with components. A refused feed still draws its components,
  // without bar or tab content.
  if (!activeTab && !(isRefused && hasUIComponents)) return null;

  const bar = isTabsVisible && tabs && activeTab && (
    <Tabs
      activeTab={activeTab}
      onTabsSelectorLayout={onTabsSelectorLayout}
      setActiveTab={setActiveTab}
      tabs={tabs}
    />
  );
  // Next to components the content fills at least what the bar leaves free: a screen of 800 and a
  // bar of 50 give 750. Both heights are 0 until measured, and the clamp prevents a negative
  // minimum.
  const content = activeTab && (
    <TabContent
      hasUIComponents={hasUIComponents}
      minHeight={hasUIComponents ? Math.max(0, screenHeight - barHeight) : 0}
      screenId={screenId}
      styles={ownMember(rivers, screenId)?.styles}
      tab={activeTab}
    />
  );
  return (
    <View onLayout={onScreenLayout} style={FILL}>
      {hasUIComponents ? (
        <ScrollingScreen
          components={components}
          content={content}
          screenData={screenData}
          tabId={activeTab?.id}
          tabs={bar}
        />
      ) : (
        <>
          {bar}
          {content}
        </>
      )}
    </View>
  );
}

export const AppComponent = (props: TabsScreenProps) => (
  <TabsVisibilityProvider>
    <TabsLayout {...props} />
  </TabsVisibilityProvider>
);

/** Compared by value, since the screen's record may be a new object with the same values. */
export const App = memo(AppComponent, dequal);

/** A feed's entries as tabs, each with a screen of its own below. */
export const TabsScreen = withConfigurationProvider(App);
