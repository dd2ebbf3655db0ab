import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { valueAt } from "@sunvale/foundation/values/path";
import type { CellDataFunction } from "./cellConfiguration";

const asList = (args: unknown): string[] => (Array.isArray(args) ? args : [args]).map(String);

/**
 * The address of the entry's image with this key; if there are several keys, of the first one that has an image. Feeds
 * may have a group for each kind of image, such as "thumbnail".
 */
export function imageSrcFromMediaItem(entry: FeedEntry, keys: unknown): string | undefined {
  const images = (entry.media_group ?? []).flatMap(({ media_item }) => media_item);
  for (const key of asList(keys)) {
    const found = images.find((image) => image.key === key && image.src);
    if (found) return found.src;
  }
  return undefined;
}

const FUNCTIONS = new Map<string, CellDataFunction>([
  ["path", (entry, args) => valueAt(entry, asList(args))],
  ["image_src_from_media_item", imageSrcFromMediaItem],
]);

/** The functions that a view tree may name. An unknown name stands for a function that returns undefined. */
export const functionForName = (name: string): CellDataFunction =>
  FUNCTIONS.get(name) ?? (() => undefined);
