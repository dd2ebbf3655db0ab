/*
 * Fills in `video_ads` on an entry that has none, from the plugin's configuration, and hands the
 * entry on. The hook answers synchronously and reports success in each case, so adverts never hold
 * up a film.
 */
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withPlaybackExtensions } from "@sunvale/foundation/pipes/playbackValues";

interface AdvertisingConfiguration {
  /** The address of a whole schedule; single adverts are ignored beside it. */
  tag_vmap_url?: string;
  tag_preroll_url?: string;
  tag_midroll_url?: string;
  tag_postroll_url?: string;
  midroll_offset?: string | number;
}

interface AdSlot {
  offset: string;
  ad_url: string;
}

/** Adds the adverts to an entry; the device's player shows them. */
export const advertising = {
  hasPlayerHook: true,
  presentFullScreen: false,
  isFlowBlocker: false,

  run(
    entry: FeedEntry,
    callback: (result: HookResult) => void,
    configuration?: AdvertisingConfiguration | null,
  ): void {
    if (configuration && isEmptyOrNil(entry.extensions?.video_ads)) {
      const video_ads = toSchedule(configuration);
      // Written into the same object, so whoever already holds the entry sees the adverts too.
      Object.assign(entry, withPlaybackExtensions(entry, { video_ads }));
    }
    callback({ success: true, payload: entry });
  },
};

function toSchedule(configuration: AdvertisingConfiguration): string | AdSlot[] {
  const { tag_vmap_url, tag_preroll_url, tag_postroll_url, tag_midroll_url, midroll_offset } =
    configuration;
  if (tag_vmap_url) return tag_vmap_url;
  const slots = [
    ["preroll", tag_preroll_url],
    ["postroll", tag_postroll_url],
    [midroll_offset, tag_midroll_url],
  ] as const;
  // A slot needs both a place and an address. A numeric `midroll_offset` of 0 drops the mid-roll,
  // while 300 becomes "300"; with no complete slot the list is empty.
  return slots.flatMap(([offset, ad_url]) =>
    offset && ad_url ? [{ offset: String(offset), ad_url }] : [],
  );
}
