import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { findPluginByType } from "@sunvale/foundation/plugins/lookup";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { type BoundActions, usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect, useState } from "react";
import { createPlayNext, logger, type Stage } from "./playNext";

/** Seconds. */
const OVERLAY_DURATION = 15;

const nothing: Operation = () => undefined;

/**
 * The plugin that offers the next film. Looked up once: its operations are hooks, which must stay the same at each
 * render.
 */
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
 * The operations for playing the next film, whether its offer is due, whether it is shown, since the controls are hidden
 * then, and whether the next film is opening. The caller is drawn again only when one of these changes.
 */
export function usePlayNext({ entry, mode, loadPipesData }: PlayNextOptions) {
  const navigator = useNavigation();
  const { module, totalDuration, configuration } = useOverlayPlugin();
  const [stage, onChange] = useState<Stage>("waiting");
  const feedUrl = module ? asText(entry.extensions?.play_next_feed_url) : undefined;

  const latest = useLatest({ navigator, entry, mode, feedUrl, totalDuration, onChange });
  const [playNext] = useState(() => createPlayNext(() => latest.current));

  // biome-ignore lint/correctness/useExhaustiveDependencies: loaded once, when the player opens
  useEffect(() => {
    logger.debug({ message: "Prefetchfeed", data: feedUrl });
    moduleOperation(module, "prefetchFeed")?.(configuration, loadPipesData, feedUrl);
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: restarts for each film
  useEffect(playNext.restart, [entry.id]);

  const isLeaving = stage === "leaving";
  const isDue = stage === "due" || isLeaving;
  // The offer stays until the next film opens, or this film's controls would flash.
  const isOffered = isLeaving || (isDue && navigator.videoModalState.playNextItem !== null);
  return { ...playNext, isDue, isOffered, isLeaving };
}
