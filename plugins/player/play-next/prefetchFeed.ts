import type { FeedOptions } from "@sunvale/foundation/pipes/loadPipesData";
import { Image } from "react-native";
import type { useConfiguration } from "./configuration";
import { getImage, getItem } from "./nextItem";

/** Loads the next film's entry and picture long before they are shown. */
export function prefetchFeed(
  { configurationFields }: Partial<ReturnType<typeof useConfiguration>>,
  loadPipesData?: (url: string, options: FeedOptions) => unknown,
  feedUrl?: string,
): void {
  if (!feedUrl || !loadPipesData) return;
  loadPipesData(feedUrl, {
    callback(feed, error) {
      const image = !error && getImage(configurationFields?.image_thumbnail_key)(getItem(feed));
      // A picture that fails now is requested again when it is drawn.
      if (image) Image.prefetch(image).catch(() => undefined);
    },
  });
}
