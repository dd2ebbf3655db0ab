import { isEntryLive } from "@sunvale/foundation/analytics/live";
import { within } from "@sunvale/foundation/events/timeLimit";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { loadFilm } from "../player/loadFilm";
import { Context, ContinueWatchingContextProvider } from "./ContinueWatchingContext";
import { Manager } from "./Manager";

const manager = Manager.getInstance();

/** Milliseconds, fewer than films wait for their hooks. */
const PATIENCE = 9000;

/**
 * A film whose position cannot be tracked plays all the same. One that has started without its stored position must not
 * be tracked any more, since its beginning would replace that.
 */
const run = (entry: FeedEntry, callback: (result: HookResult) => void, configuration?: unknown) => {
  const work = Promise.all([loadFilm(), isEntryLive(entry) || manager.catchUp(entry)]);
  return (manager.getItem(entry) ? within(PATIENCE, work) : work).then(
    ([{ playerHook }, isCaughtUp]) => playerHook(entry, callback, configuration, isCaughtUp),
    () => callback({ payload: entry, success: true }),
  );
};

export const continueWatching = {
  actionName: "continue watching",
  hasPlayerHook: true,
  isFlowBlocker: false,
  run,
  /** Runs again when the viewer comes back to a film, since each playback needs its own tracker. */
  followsFilm: true,
  contextProvider: ContinueWatchingContextProvider,
  context: Context,
  getDataSource: manager.getLocalDataSource,
  addDataSourceListener: manager.addDataSourceListener,
  /** Runs after the hooks that change the entry. */
  weight: 100,
};
