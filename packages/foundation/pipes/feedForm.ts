import { withoutQuery } from "../http/urls";
import { listOf, recordOf, textFrom } from "../values/fromOutside";
import { isEmpty } from "../values/isEmpty";
import type { Feed, FeedEntry, MediaGroup, MediaItem } from "./model";

const pictureFrom: (picture: unknown) => MediaItem | undefined = recordOf({
  type: textFrom,
  key: textFrom,
  src: textFrom,
});

/** Feeds may hold a single group or picture without a list around it. */
const oneOrMore = <Item>(itemFrom: (item: unknown) => Item | undefined) => {
  const itemsFrom = listOf(itemFrom);
  return (items: unknown) => itemsFrom(Array.isArray(items) ? items : [items]) ?? [];
};

const groupsFrom: (groups: unknown) => MediaGroup[] = oneOrMore(
  recordOf({ type: textFrom, media_item: oneOrMore(pictureFrom) }, "media_item"),
);

const namedTypeFrom = recordOf({ value: textFrom });

/** Some feeds hold the type's name without the record around it. */
function typeFrom(type: unknown): FeedEntry["type"] {
  const value = textFrom(type);
  return value ? { value } : namedTypeFrom(type);
}

/** An entry's id and extensions are not checked, because their readers accept any value. */
const ENTRY = {
  title: textFrom,
  summary: textFrom,
  screen_type: textFrom,
  type: typeFrom,
  content: recordOf({ src: textFrom, type: textFrom, rel: textFrom }),
  link: recordOf({ href: textFrom, rel: textFrom, type: textFrom }),
  media_group: (groups: unknown) => (groups === undefined ? undefined : groupsFrom(groups)),
  // The app marks the data of a hook's screen with this name. An entry's screen would lose its bars by it.
  hookPlugin: () => undefined,
};

const readEntry: (entry: unknown) => FeedEntry | undefined = recordOf(ENTRY);

/**
 * The valid parts of an entry. Films, the viewer's place in them and open tabs are found by the entry's id, so one
 * without an id gets its title and address as such. The address's query may differ in each answer.
 */
export function entryFrom(given: unknown): FeedEntry | undefined {
  const entry = readEntry(given);
  if (!entry || !isEmpty(entry.id)) return entry;
  const address = withoutQuery(entry.content?.src ?? entry.link?.href ?? "");
  const id = [entry.title, address].filter(Boolean).join(" ");
  return id ? { ...entry, id } : entry;
}

const readEntries = listOf(entryFrom);

/** The valid entries of a list; an empty list if the value is not a list. */
export const entriesFrom = (list: unknown): FeedEntry[] => readEntries(list) ?? [];

const FEED = {
  ...ENTRY,
  next: textFrom,
  entry: (entries: unknown) => (entries === undefined ? undefined : entriesFrom(entries)),
};

const readFeed = recordOf(FEED);

const MEMBERS = ["id", "extensions", ...Object.keys(FEED)];

/**
 * Makes sure that a feed has all members that the code reads, whatever a service sent. Invalid parts are left out,
 * and valid ones stay the same objects. Returns undefined if the answer is not a feed: even an empty feed has at least
 * one of a feed's members.
 */
export function feedFrom(answer: unknown): Feed | undefined {
  const feed = readFeed(answer);
  return feed && MEMBERS.some((name) => name in feed) ? feed : undefined;
}
