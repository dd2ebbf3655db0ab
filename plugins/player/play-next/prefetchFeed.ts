import type { FeedOptions } from "@sunvale/foundation/pipes/loadPipesData";
import { Image } from "react-native";
import type { useConfiguration } from "./configuration";
import { getImage, getItem } from "./nextItem";

/** Has the next film and its picture at hand, long before they are offered. */
export function prefetchFeed(
  { configurationFields }: Partial<ReturnType<typeof useConfiguration>>,
  loadPipesData?: (url: string, options: FeedOptions) => unknown,
  feedUrl?: string,
): void {
  if (!feedUrl || !loadPipesData) return;
  loadPipesData(feedUrl, {
    callback(feed, error) {
      const image = !error && getImage(configurationFields?.image_thumbnail_key)(getItem(feed));
      // A picture that cannot be had now is asked for again when it is drawn.
      if (image) Image.prefetch(image).catch(() => undefined);
    },
  });
}
