import { useLayoutVersion } from "@sunvale/foundation/navigation/hooks";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { useSupersededFeed } from "@sunvale/foundation/pipes/useSupersededFeed";
import { encodeForUrl } from "@sunvale/foundation/values/encodeForUrl";
import { asText } from "@sunvale/foundation/values/text";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { River } from "@sunvale/rendering/screens/embedded/River";
import { Keyboard, StyleSheet, View } from "react-native";
import type { SearchScreenProps } from "../model";

const sheet = StyleSheet.create({ content: { flex: 1 } });

const LIST = {
  // Whoever scrolls wants to see what lies below the keyboard.
  onScrollStart: () => Keyboard.dismiss(),
  // The first tap opens a result, and does not only close the keyboard.
  keyboardShouldPersistTaps: "handled",
};

/** Only older layouts have one feed for all results. */
function useResultsFeed(source: string | undefined, query: string) {
  const isV2 = useLayoutVersion({ isV2: true });
  const feedUrl = isV2 || !source ? undefined : `${source}&q=${encodeForUrl(query)}`;
  useSupersededFeed(feedUrl, true);
  return useFeedLoader({ feedUrl }).data;
}

interface MobileSearchResultsProps extends Pick<SearchScreenProps, "screenData"> {
  query: string;
}

/** What was found, or another screen until there is something to look for. */
export function MobileSearchResults({ screenData, query }: MobileSearchResultsProps) {
  const feed = useResultsFeed(asText(screenData.data?.source), query);
  const fallback = String(screenData.general?.fallback ?? "");
  return (
    <View onTouchEnd={Keyboard.dismiss} style={sheet.content}>
      {query.trim().length > 2 ? (
        <ComponentsMap
          feed={feed}
          riverComponents={screenData.ui_components ?? []}
          riverId={screenData.id}
          scrollViewExtraProps={LIST}
        />
      ) : (
        <River key={fallback} screenId={fallback} scrollViewExtraProps={LIST} />
      )}
    </View>
  );
}
