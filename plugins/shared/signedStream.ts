import type { FeedEntry } from "@sunvale/foundation/pipes/model";

/**
 * Puts a signed address into an entry. It is valid for one viewer and a few hours, so the entry also keeps the
 * unsigned one, for lists that store the entry after its film has ended.
 */
export function withSignedStream(entry: FeedEntry, src: string): FeedEntry {
  const { content } = withoutSignature(entry);
  return { ...entry, content: { ...content, src, unsignedSrc: content?.src ?? null } };
}

export function withoutSignature(entry: FeedEntry): FeedEntry {
  if (entry.content?.unsignedSrc === undefined) return entry;
  const { unsignedSrc, ...content } = entry.content;
  return { ...entry, content: { ...content, src: unsignedSrc ?? undefined } };
}
