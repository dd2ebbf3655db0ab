import type { FeedEntry } from "@sunvale/foundation/pipes/model";
export function AudioPlayer(_: {
  audio_item: FeedEntry;
  plugin_configuration?: Record<string, unknown>;
  style?: object;
}) {
  return null;
}
