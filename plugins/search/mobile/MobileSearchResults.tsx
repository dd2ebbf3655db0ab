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
  // The keyboard covers a part of the results.
  onScrollStart: () => Keyboard.dismiss(),
  // Otherwise the first tap on a result would only close the keyboard.
  keyboardShouldPersistTaps: "handled",
};

/** The single feed of all results, which only older layouts have. */
function useResultsFeed(source: string | undefined, query: string) {
  const isV2 = useLayoutVersion({ isV2: true });
  const feedUrl = isV2 || !source ? undefined : `${source}&q=${encodeForUrl(query)}`;
  useSupersededFeed(feedUrl, true);
  return useFeedLoader({ feedUrl }).data;
}

interface MobileSearchResultsProps extends Pick<SearchScreenProps, "screenData"> {
  query: string;
}

/** The results, or the configured fallback screen until the viewer has typed enough. */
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
