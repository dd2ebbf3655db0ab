import { isRecord } from "@sunvale/config/values/isRecord";
import { HOOKS_EVENTS } from "@sunvale/foundation/navigation/hookModel";
import { createHookRun } from "@sunvale/foundation/navigation/hookRunnerPort";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { appStore } from "@sunvale/foundation/store/appStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { useLayoutEffect, useState } from "react";
import { playerManager } from "./core/playerManager";
import { isOthers } from "./core/playNext/playNext";

/** The films whose screens were closed, by the entry that opened the screen: when they began, and their positions. */
const left = new WeakMap<object, { beginning: number; position: FeedEntry["extensions"] }>();

/**
 * The film to play on a screen. When the viewer comes back to it, for example after a link that did not open, it
 * continues at its last position. It has been fetched and signed already, so only the hooks with `followsFilm` run
 * again. If another viewer has signed in meanwhile, the screen closes.
 */
export function useFilmAsLeft(item: unknown): FeedEntry | undefined {
  const navigator = useNavigation();
  const opener = navigator.data?.entry;
  const [again, setAgain] = useState<{ opener: object; film: FeedEntry }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the navigator creates a new item with each change
  useLayoutEffect(() => {
    if (!opener) return;
    const watched = left.get(opener);
    if (watched && isOthers(watched.beginning)) return navigator.goBack();
    if (watched && isRecord(item)) {
      const film: FeedEntry = {
        ...item,
        extensions: { ...Object(item.extensions), ...watched.position },
      };
      follow(film, (followed) => setAgain({ opener, film: followed }));
    }
    const beginning = performance.now();
    return () => void left.set(opener, { beginning, position: describePosition() });
  }, [opener]);

  if (opener && left.has(opener)) return again?.opener === opener ? again.film : undefined;
  return isRecord(item) ? item : undefined;
}

function follow(film: FeedEntry, play: (film: FeedEntry) => void): void {
  const run = createHookRun({
    targetScreen: { plugin_type: "player" },
    rivers: {},
    plugins: appStore.get("plugins").filter(({ module }) => memberOf(module, "followsFilm")),
  });
  run.on(HOOKS_EVENTS.COMPLETE, ({ payload }) => play(isRecord(payload) ? payload : film));
  run.handleHooks(film);
}

/**
 * The film's position in the form of an entry's extensions. None for live streams, which start at their edge, nor for a
 * film that has not yet moved to where the entry says, for example during an advert.
 */
function describePosition(): FeedEntry["extensions"] {
  const player = playerManager.getInstanceController();
  const resumeTime = player?.getContentPosition();
  if (!player || !resumeTime || player.isLive()) return {};
  const progress = resumeTime / (player.getContentDuration() || Number.POSITIVE_INFINITY);
  return { resumeTime, progress, resumeLastUpdate: Date.now() };
}
