import { isRecord } from "@sunvale/config/values/isRecord";
import { listFrom, textFrom, withMembers } from "../values/fromOutside";
import type { Feed, FeedEntry, MediaGroup, MediaItem } from "./model";

type JsonRecord = Record<string, unknown>;

/**
 * A feed with the members that all code reads, whatever a service sent: what cannot be mended is left out, and
 * what is right stays the same object. Nothing, when the answer is no feed at all.
 */
export function feedFrom(answer: unknown): Feed | undefined {
  const feed = entryFrom(answer);
  if (!feed) return undefined;
  const { entry, next } = feed;
  return withMembers(feed, {
    next: textFrom(next),
    entry: entry === undefined ? undefined : entriesFrom(entry),
  });
}

/** The entries of such a list; none, when it is no list. */
export const entriesFrom = (list: unknown): FeedEntry[] =>
  Array.isArray(list) ? listFrom(list, entryFrom) : [];

/** An entry's id and extensions stay as they are: who reads them expects anything there. */
const isEntry = (value: unknown): value is Pick<FeedEntry, "id" | "extensions"> & JsonRecord =>
  isRecord(value);

export function entryFrom(entry: unknown): FeedEntry | undefined {
  if (!isEntry(entry)) return undefined;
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
    media_group: media_group === undefined ? undefined : listFrom(listOf(media_group), groupFrom),
  });
}

/** Some feeds write the type's name without the record around it. */
function typeFrom(type: unknown): FeedEntry["type"] {
  if (isRecord(type)) return withMembers(type, { value: textFrom(type.value) });
  const value = textFrom(type);
  return value ? { value } : undefined;
}

const groupFrom = (group: unknown): MediaGroup | undefined =>
  isRecord(group)
    ? withMembers(group, {
        type: textFrom(group.type),
        media_item: listFrom(listOf(group.media_item), pictureFrom),
      })
    : undefined;

const pictureFrom = (picture: unknown): MediaItem | undefined =>
  isRecord(picture)
    ? withMembers(picture, {
        type: textFrom(picture.type),
        key: textFrom(picture.key),
        src: textFrom(picture.src),
      })
    : undefined;

/** Feeds may write a single group or picture without a list around it. */
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [value]);
