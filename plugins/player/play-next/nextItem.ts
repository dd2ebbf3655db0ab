import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";

const BASE = "image_base";

/** The next film is the first of its feed. */
export const getItem = (feed: Feed | null | undefined): FeedEntry | undefined => feed?.entry?.[0];

/** The address of an entry's picture: the one with the given key, or else the usual one, or else any. */
export const getImage =
  (key: unknown = BASE) =>
  (entry: FeedEntry | undefined): string | undefined => {
    const images = entry?.media_group?.flatMap(({ media_item }) => media_item) ?? [];
    const withKey = (wanted: unknown) => images.find((image) => image.key === wanted);
    return (withKey(key) ?? withKey(BASE) ?? images[0])?.src;
  };
