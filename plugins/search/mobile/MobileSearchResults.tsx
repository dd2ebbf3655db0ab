import { useLayoutVersion } from "@sunvale/foundation/navigation/hooks";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { useSupersededFeed } from "@sunvale/foundation/pipes/useSupersededFeed";
import { encodeForUrl } from "@sunvale/foundation/values/encodeForUrl";
import { asText } from "@sunvale/foundation/values/text";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { River } from "@sunvale/rendering/screens/embedded/River";
import { useLayoutEffect, useRef, useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import type { SearchScreenProps } from "../model";

const sheet = StyleSheet.create({ content: { flex: 1 } });

/** Closes the keyboard, which covers a part of the results, when the viewer scrolls them. */
function useScrolling(query: string) {
  const isTouched = useRef(false);
  // Shorter results may scroll by themselves while the viewer types on.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was touched were the results of the last query
  useLayoutEffect(() => {
    isTouched.current = false;
  }, [query]);
  const [list] = useState(() => ({
    onScrollStart: () => {
      if (isTouched.current) Keyboard.dismiss();
    },
    // Otherwise the first tap on a result would only close the keyboard.
    keyboardShouldPersistTaps: "handled",
  }));
  const onTouchStart = () => {
    isTouched.current = true;
  };
  return { list, onTouchStart };
}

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
  const { list, onTouchStart } = useScrolling(query);
  const fallback = String(screenData.general?.fallback ?? "");
  return (
    <View onTouchEnd={Keyboard.dismiss} onTouchStart={onTouchStart} style={sheet.content}>
      {query.trim().length > 2 ? (
        <ComponentsMap
          feed={feed}
          riverComponents={screenData.ui_components ?? []}
          riverId={screenData.id}
          scrollViewExtraProps={list}
        />
      ) : (
        <River key={fallback} screenId={fallback} scrollViewExtraProps={list} />
      )}
    </View>
  );
}
