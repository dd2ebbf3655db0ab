import { listOf, recordOf, textFrom } from "../values/fromOutside";
import type { Feed, FeedEntry, MediaGroup, MediaItem } from "./model";

const pictureFrom: (picture: unknown) => MediaItem | undefined = recordOf({
  type: textFrom,
  key: textFrom,
  src: textFrom,
});

/** Feeds may write a single group or picture without a list around it. */
const oneOrMore = <Item>(itemFrom: (item: unknown) => Item | undefined) => {
  const itemsFrom = listOf(itemFrom);
  return (items: unknown) => itemsFrom(Array.isArray(items) ? items : [items]) ?? [];
};

const groupsFrom: (groups: unknown) => MediaGroup[] = oneOrMore(
  recordOf({ type: textFrom, media_item: oneOrMore(pictureFrom) }, "media_item"),
);

const namedTypeFrom = recordOf({ value: textFrom });

/** Some feeds write the type's name without the record around it. */
function typeFrom(type: unknown): FeedEntry["type"] {
  const value = textFrom(type);
  return value ? { value } : namedTypeFrom(type);
}

/** An entry's id and extensions stay as they are: who reads them expects anything there. */
const ENTRY = {
  title: textFrom,
  summary: textFrom,
  screen_type: textFrom,
  type: typeFrom,
  content: recordOf({ src: textFrom, type: textFrom, rel: textFrom }),
  link: recordOf({ href: textFrom, rel: textFrom, type: textFrom }),
  media_group: (groups: unknown) => (groups === undefined ? undefined : groupsFrom(groups)),
};

export const entryFrom: (entry: unknown) => FeedEntry | undefined = recordOf(ENTRY);

const readEntries = listOf(entryFrom);

/** The entries of such a list; none, when it is no list. */
export const entriesFrom = (list: unknown): FeedEntry[] => readEntries(list) ?? [];

/**
 * A feed with the members that all code reads, whatever a service sent: what cannot be mended is left out, and
 * what is right stays the same object. Nothing, when the answer is no feed at all.
 */
export const feedFrom: (answer: unknown) => Feed | undefined = recordOf({
  ...ENTRY,
  next: textFrom,
  entry: (entries) => (entries === undefined ? undefined : entriesFrom(entries)),
});
