import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { findPluginByType } from "@sunvale/foundation/plugins/lookup";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { type BoundActions, usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { useEffect, useRef, useState } from "react";
import { createPlayNext, logger, type Stage } from "./playNext";

/** Seconds. */
const OVERLAY_DURATION = 15;

const nothing: Operation = () => undefined;

/** The plugin that offers the next film; the same for good, since its hooks run at each drawing. */
function useOverlayPlugin() {
  const { plugins } = usePickFromState("plugins");
  const [{ module, useTotalDuration, useConfiguration }] = useState(() => {
    const module = findPluginByType("player_overlay", plugins, { skipWarning: true });
    return {
      module,
      useTotalDuration: moduleOperation(module, "useTotalDuration") ?? nothing,
      useConfiguration: moduleOperation(module, "useConfiguration") ?? nothing,
    };
  });
  return {
    module,
    totalDuration: toNumberWithDefault(OVERLAY_DURATION, useTotalDuration()),
    configuration: useConfiguration() ?? {},
  };
}

interface PlayNextOptions {
  entry: FeedEntry;
  mode: VideoModalMode;
  loadPipesData: BoundActions<typeof loadPipesData>;
}

/**
 * What leads from this film to the next one, whether that is due to be offered, and whether it is: from then on the
 * controls make way. The caller is drawn anew only when one of the two changes.
 */
export function usePlayNext({ entry, mode, loadPipesData }: PlayNextOptions) {
  const navigator = useNavigation();
  const { module, totalDuration, configuration } = useOverlayPlugin();
  const [stage, onChange] = useState<Stage>("waiting");
  const feedUrl = module ? asText(entry.extensions?.play_next_feed_url) : undefined;

  const surroundings = { navigator, entry, mode, feedUrl, totalDuration, onChange };
  const latest = useRef(surroundings);
  latest.current = surroundings;
  const [playNext] = useState(() => createPlayNext(() => latest.current));

  // biome-ignore lint/correctness/useExhaustiveDependencies: fetched once, when the player opens
  useEffect(() => {
    logger.debug({ message: "Prefetchfeed", data: feedUrl });
    moduleOperation(module, "prefetchFeed")?.(configuration, loadPipesData, feedUrl);
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each film has a next one of its own
  useEffect(playNext.restart, [entry.id]);

  const isLeaving = stage === "leaving";
  const isDue = stage === "due" || isLeaving;
  // The offer stays until the next film opens, or the controls of this one would flash up.
  const isOffered = isLeaving || (isDue && navigator.videoModalState.playNextItem !== null);
  return { ...playNext, isDue, isOffered };
}
