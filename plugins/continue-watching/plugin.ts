import { isEntryLive } from "@sunvale/foundation/analytics/live";
import { wait } from "@sunvale/foundation/events/timeLimit";
import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { loadFilm } from "../player/loadFilm";
import { Context, ContinueWatchingContextProvider } from "./ContinueWatchingContext";
import { Manager } from "./Manager";

const manager = Manager.getInstance();

/**
 * Starts a film where the viewer left it. The code that tracks their position arrives together with the code that plays
 * films: the first film on a slow network does not wait for it. Later ones are tracked before they open, since their
 * trackers also hear that the film before was watched.
 */
async function run(
  entry: FeedEntry,
  callback: (result: HookResult) => void,
  configuration?: unknown,
): Promise<void> {
  const isCaughtUp = isEntryLive(entry) || (await manager.catchUp(entry));
  const tracking = loadFilm()
    .then(({ playerHook }) => playerHook(entry, () => {}, configuration, isCaughtUp))
    .catch(() => {});
  await Promise.race([tracking, wait()]);
  callback({ payload: manager.getDecoratedItem(entry), success: true });
}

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
