/*
 * Shows the selected tab's feed as a river nested in the tabs' screen, on the configured
 * background.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { withNestedNavigationContextProvider } from "@sunvale/foundation/contexts/navigationFlags";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { asText } from "@sunvale/foundation/values/text";
import { River } from "@sunvale/rendering/screens/embedded/River";
import { View } from "react-native";
import { NestedScreen } from "../../shared/NestedScreen";

interface TabContentProps {
  tab: FeedEntry;
  screenId: string;
  styles: ConfigurationValues | null | undefined;
  /**
   * Keeps the area at least this high, even while the river has little or nothing to show.
   */
  minHeight: number;
  /** With components above the tabs, the screen around them scrolls the content. */
  hasUIComponents: boolean;
}

export const TabContent = withNestedNavigationContextProvider(function TabContent({
  tab,
  screenId,
  styles,
  minHeight,
  hasUIComponents,
}: TabContentProps) {
  // The key ties the river to the tab's id, so another tab gets a new river instead of the old one
  // with a changed feed address. The river counts as inside a container only when there are no
  // components above the tabs.
  return (
    <View
      style={{ flex: 1, minHeight, backgroundColor: asText(styles?.screen_background_color) }}
      testID="riverScreen"
    >
      <NestedScreen entry={tab} screenId={screenId}>
        <River
          feedUrl={tab.content?.src}
          isInsideContainer={!hasUIComponents}
          key={`${tab.id}`}
          screenId={screenId}
        />
      </NestedScreen>
    </View>
  );
});
