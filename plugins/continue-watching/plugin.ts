import { isEntryLive } from "@sunvale/foundation/analytics/live";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { loadFilm } from "../player/loadFilm";
import { Context, ContinueWatchingContextProvider } from "./ContinueWatchingContext";
import { Manager } from "./Manager";

const manager = Manager.getInstance();

/** A film whose position cannot be tracked plays all the same. */
const run = (entry: FeedEntry, callback: (result: HookResult) => void, configuration?: unknown) =>
  Promise.all([loadFilm(), isEntryLive(entry) || manager.catchUp(entry)]).then(
    ([{ playerHook }, isCaughtUp]) => playerHook(entry, callback, configuration, isCaughtUp),
    () => callback({ payload: entry, success: true }),
  );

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
