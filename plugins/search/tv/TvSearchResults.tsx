/*
 * Shows the configured components once the text has three characters, and the fallback river
 * before that: "ab" keeps the fallback, "abc" brings the results. Both get the same focus props
 * and group id.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { River } from "@sunvale/rendering/screens/River";
import { StyleSheet, View } from "react-native";

const GROUP = "search-screen";

interface TvSearchResultsProps {
  query: string;
  screen: LayoutScreen;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

/** The results, or the configured fallback screen until the viewer has typed enough. */
export function TvSearchResults({ query, screen, ...focus }: TvSearchResultsProps) {
  // Without ?? a missing fallback would turn into the text "undefined". The id is also the river's
  // key, so another fallback mounts a new river.
  const fallback = String(screen.general?.fallback ?? "");
  return query.length > 2 ? (
    <ComponentsMap
      {...focus}
      groupId={GROUP}
      isScreenWrappedInContainer={false}
      riverComponents={screen.ui_components ?? []}
      riverId={screen.id}
    />
  ) : (
    <View style={StyleSheet.absoluteFill} testID="search_results_screen_test_id">
      <River {...focus} groupId={GROUP} key={fallback} screenId={fallback} />
    </View>
  );
}
