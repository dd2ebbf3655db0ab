import type { FeedEntry } from "@sunvale/foundation/model";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import type { CellDataFunction } from "./cellConfiguration";

const asList = (args: unknown): string[] => (Array.isArray(args) ? args.map(String) : []);

/** The address of the entry's image of that key. */
export function imageSrcFromMediaItem(entry: FeedEntry, keys: unknown): string | undefined {
  const [key] = asList(keys);
  for (const { type, media_item } of entry.media_group ?? []) {
    if (type !== "image") continue;
    const items = Array.isArray(media_item) ? media_item : [media_item];
    const found = items.find((item) => item?.key === key);
    if (found) return found.src;
  }
  return undefined;
}

const FUNCTIONS = new Map<string, CellDataFunction>([
  ["path", (entry, args) => asList(args).reduce<unknown>(moduleMember, entry)],
  ["image_src_from_media_item", imageSrcFromMediaItem],
]);

/** The functions that a view tree may name. An unknown one gives nothing. */
export const functionForName = (name: string): CellDataFunction =>
  FUNCTIONS.get(name) ?? (() => undefined);
