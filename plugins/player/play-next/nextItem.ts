import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";
import { asList } from "@sunvale/foundation/values/asList";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";

const BASE = "image_base";

/** The next film is the first of its feed. */
export const getItem = (feed: Feed | null | undefined): FeedEntry | undefined => feed?.entry?.[0];

/** The address of an entry's picture: the one of that key, else the usual one, else any. */
export const getImage =
  (key: unknown = BASE) =>
  (entry: FeedEntry | undefined): string | undefined => {
    const images = asList(entry?.media_group).flatMap((group) =>
      asList(memberOf(group, "media_item")),
    );
    const withKey = (wanted: unknown) => images.find((image) => memberOf(image, "key") === wanted);
    return asText(memberOf(withKey(key) ?? withKey(BASE) ?? images[0], "src"));
  };
