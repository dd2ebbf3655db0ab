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
import { createPlayNext, logger } from "./playNext";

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
 * Whether the next film is to be offered, and what follows: the check of each position, the way on to the next
 * film, the way out, and what the end of the film leads to. It draws anew only when the offer comes or goes.
 */
export function usePlayNext({ entry, mode, loadPipesData }: PlayNextOptions) {
  const navigator = useNavigation();
  const { module, totalDuration, configuration } = useOverlayPlugin();
  const [isRunning, onChange] = useState(false);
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

  return [isRunning, playNext.check, playNext.dismiss, playNext.close, playNext.end] as const;
}
