import { isRecord } from "@sunvale/config/values/isRecord";
import type { Feed, FeedEntry, MediaGroup, MediaItem } from "./model";

/**
 * A feed with the members that all code reads, whatever a service sent: what cannot be mended is left out, and
 * what is right stays the same object. Nothing, when the answer is no feed at all.
 */
export function feedFrom(answer: unknown): Feed | undefined {
  if (!isEntryRecord(answer)) return undefined;
  const { entry, next } = answer;
  return withMembers(entryFrom(answer), {
    next: textFrom(next),
    entry: entry === undefined ? undefined : entriesFrom(entry),
  });
}

/** The entries of such a list; none, when it is no list. */
export const entriesFrom = (list: unknown): FeedEntry[] =>
  Array.isArray(list) ? listFrom(list, isEntryRecord, entryFrom) : [];

/** An entry's id and extensions are only read by code that expects anything there. */
interface EntryRecord extends Pick<FeedEntry, "id" | "extensions"> {
  [member: string]: unknown;
}

const isEntryRecord = (value: unknown): value is EntryRecord => isRecord(value);

function entryFrom(entry: EntryRecord): FeedEntry {
  const { title, summary, screen_type, type, content, link, media_group } = entry;
  return withMembers(entry, {
    title: textFrom(title),
    summary: textFrom(summary),
    screen_type: textFrom(screen_type),
    type: typeFrom(type),
    content: isRecord(content)
      ? withMembers(content, {
          src: textFrom(content.src),
          type: textFrom(content.type),
          rel: textFrom(content.rel),
        })
      : undefined,
    link: isRecord(link)
      ? withMembers(link, {
          href: textFrom(link.href),
          rel: textFrom(link.rel),
          type: textFrom(link.type),
        })
      : undefined,
    media_group:
      media_group === undefined ? undefined : listFrom(listOf(media_group), isRecord, groupFrom),
  });
}

/** Some feeds write the type's name without the record around it. */
function typeFrom(type: unknown): FeedEntry["type"] {
  if (isRecord(type)) return withMembers(type, { value: textFrom(type.value) });
  const value = textFrom(type);
  return value ? { value } : undefined;
}

const groupFrom = (group: Record<string, unknown>): MediaGroup =>
  withMembers(group, {
    type: textFrom(group.type),
    media_item: listFrom(listOf(group.media_item), isRecord, pictureFrom),
  });

const pictureFrom = (picture: Record<string, unknown>): MediaItem =>
  withMembers(picture, {
    type: textFrom(picture.type),
    key: textFrom(picture.key),
    src: textFrom(picture.src),
  });

/** Feeds may write a single group or picture without a list around it. */
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [value]);

/** A film may be called 1917. */
function textFrom(value: unknown): string | undefined {
  if (typeof value === "string") return value;
  return typeof value === "number" ? String(value) : undefined;
}

function listFrom<Given, Item>(
  list: unknown[],
  isItem: (value: unknown) => value is Given,
  itemFrom: (given: Given) => Item,
): Item[] {
  const items = list.filter(isItem).map(itemFrom);
  return holdsOnly(list, items) ? list : items;
}

const holdsOnly = <Item>(list: unknown[], items: Item[]): list is Item[] =>
  list.length === items.length && items.every((item, index) => item === list[index]);

function withMembers<Given extends object, Members extends object>(
  record: Given,
  members: Members,
): Given & Members {
  return hasMembers(record, members) ? record : { ...record, ...members };
}

function hasMembers<Members extends object>(record: object, members: Members): record is Members {
  for (const name in members) if (Reflect.get(record, name) !== members[name]) return false;
  return true;
}
