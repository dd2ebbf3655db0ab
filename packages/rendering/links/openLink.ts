/*
 * Turns the query of an "open" link into an entry and the screen to show it on. Without a
 * `feed_locator` the query itself becomes the entry; with one, the feed is requested and an entry
 * is picked by id, then position, then first place. Screens come from the layout, either directly
 * or through the type's mapping. Nothing is opened here: a missing screen is returned as null, and
 * a failed request is thrown to the caller.
 */
import type { ContentTypeMap, LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { feedFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withPlaybackExtensions } from "@sunvale/foundation/pipes/playbackValues";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { strangersEntryFrom } from "@sunvale/foundation/pipes/strangersEntry";
import type { Rivers } from "@sunvale/foundation/store/model";
import { findHomeRiver } from "@sunvale/foundation/store/rivers";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { decodeAddress, decodeUrl, first, type LinkQuery } from "./linkUrls";

export const TYPE = "type";
export const SCREEN_ID = "screen_id";
export const FEED_LOCATOR = "feed_locator";
export const OMITTED_PARAMS = ["type", "screen_id", "feed_locator", "index", "state"];

/**
 * One non-empty value is enough. An `id` or `position` alone does not count, as neither says where
 * to look.
 */
export const queryIsValid = (query: LinkQuery) =>
  [TYPE, SCREEN_ID, FEED_LOCATOR].some((key) => first(query[key]));

export function getTypeMappedScreen(
  type: string | undefined,
  rivers: Rivers,
  contentTypes: ContentTypeMap | null,
): LayoutScreen | null {
  return ownMember(rivers, ownMember(contentTypes, type)?.screen_id) ?? null;
}

export function matchesId(id: string): (entry: FeedEntry) => boolean {
  // Both forms are compared, because a feed's id may itself contain percent escapes. `String` lets
  // "2" match the number 2.
  const ids = [decodeUrl(id), id];
  return (entry) => ids.includes(String(entry.id));
}

export const getEntryById = (entries: FeedEntry[], id: string) => entries.find(matchesId(id));
/**
 * "3" gives index 2. "0" and text without a number count as 1, negative numbers are raised to
 * index 0, and a position past the end gives undefined.
 */
export const getEntryByPosition = (entries: FeedEntry[], position: string) =>
  entries[Math.max(0, (Number.parseInt(position, 10) || 1) - 1)];
export const getFirstEntry = (entries: FeedEntry[]) => entries[0];

/** The entry that a link names by its id or its position, else the first one. */
export function getEntry(query: LinkQuery, entries: FeedEntry[]): FeedEntry | undefined {
  const id = first(query.id);
  const position = first(query.position);
  if (id) return getEntryById(entries, id);
  return position ? getEntryByPosition(entries, position) : getFirstEntry(entries);
}

/** A link without a feed holds the entry's values itself. */
export function formatEntry(query: LinkQuery): FeedEntry {
  // A repeated key keeps its array of values here, unlike the values read with `first`.
  const members = Object.fromEntries(
    Object.entries(query).filter(([key]) => !OMITTED_PARAMS.includes(key)),
  );
  const type = first(query.type);
  return { ...members, extensions: { ...members }, ...(type && { type: { value: type } }) };
}

export async function resolveQueryData(
  query: LinkQuery,
  rivers: Rivers,
  contentTypes: ContentTypeMap | null,
): Promise<{ targetScreen: LayoutScreen | null; entry: FeedEntry | undefined }> {
  const screenId = first(query.screen_id);
  const type = first(query.type);
  const locator = first(query.feed_locator);
  if (!locator) {
    // Without a feed the link's own `screen_id` comes first, and the type's screen is only the
    // fallback.
    const targetScreen =
      ownMember(rivers, screenId) ?? getTypeMappedScreen(type, rivers, contentTypes);
    return { targetScreen, entry: strangersEntryFrom(formatEntry(query)) };
  }
  const result = await RequestBuilder.get(decodeAddress(locator));
  const error = memberOf(result, "error");
  // A failed request comes back as a value, so it is thrown here to reach the caller's error
  // handling.
  if (error) throw error;
  const feed = feedFrom(memberOf(result, "response"));
  const entry = strangersEntryFrom(getEntry(query, feed?.entry ?? []));
  // The link's type overrides the one in the feed's entry.
  const typeScreen = getTypeMappedScreen(type ?? entry?.type?.value, rivers, contentTypes);
  // With a feed, the entry's `screen_type` goes before the link's `screen_id`. If the layout lacks
  // the chosen screen, the type's screen is used.
  const ownScreen = ownMember(rivers, entry?.screen_type || screenId);
  return { targetScreen: ownScreen ?? typeScreen, entry };
}

export function withInitialPlayerState(entry: FeedEntry, query: LinkQuery): FeedEntry {
  // Case is ignored, and a missing or different state means fullscreen.
  const isInline = first(query.state)?.toLowerCase() === "inline";
  const initial_player_state = isInline ? "inline" : "fullscreen";
  return withPlaybackExtensions(entry, { initial_player_state });
}

export const getHomeScreenId = (rivers: Rivers) => findHomeRiver(rivers)?.id;
