import type { FeedEntry } from "@sunvale/foundation/pipes/model";

/**
 * A signed address is good for one viewer, and for some hours. The entry also carries the address from before, for
 * lists that keep the entry when its film has ended.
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
