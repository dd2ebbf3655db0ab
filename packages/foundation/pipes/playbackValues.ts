import type { FeedEntry } from "./model";

// Before a film plays, the app changes some values of its entry. The entry keeps its own ones beside them, for lists
// that store it after the film has ended.

/** Puts a signed address into an entry. It is valid for one viewer and a few hours. */
export function withSignedStream(entry: FeedEntry, src: string): FeedEntry {
  const { content } = withoutSignature(entry);
  return { ...entry, content: { ...content, src, unsignedSrc: content?.src ?? null } };
}

/** Sets extensions that are meant for one playback, such as its adverts. */
export function withPlaybackExtensions(
  entry: FeedEntry,
  given: Record<string, unknown>,
): FeedEntry {
  const { extensions, ownExtensions } = entry;
  const replaced = Object.keys(given).map((key) => [key, extensions?.[key]]);
  return {
    ...entry,
    extensions: { ...extensions, ...given },
    ownExtensions: { ...Object.fromEntries(replaced), ...ownExtensions },
  };
}

/** The entry with its own values. */
export function withoutPlaybackValues(entry: FeedEntry): FeedEntry {
  const { ownExtensions, ...own } = withoutSignature(entry);
  return ownExtensions ? { ...own, extensions: { ...own.extensions, ...ownExtensions } } : own;
}

function withoutSignature(entry: FeedEntry): FeedEntry {
  if (entry.content?.unsignedSrc === undefined) return entry;
  const { unsignedSrc, ...content } = entry.content;
  return { ...entry, content: { ...content, src: unsignedSrc ?? undefined } };
}
