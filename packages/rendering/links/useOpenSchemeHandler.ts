/*
 * Runs an "open" link from its query to the opened screen. A query without a usable parameter is
 * logged and ended at once; otherwise the entry and screen are resolved, and the navigation
 * happens in the step given to `finish`. Errors on the way are logged and lead home. Since
 * resolving takes time, the navigator and the context setter are read through `latest` when they
 * are needed.
 */
import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { wait } from "@sunvale/foundation/events/timeLimit";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { routePair } from "@sunvale/foundation/navigation/routes";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { useLatest } from "@sunvale/host/useLatest";
import { type SchemeHandlerOptions, useLinkRun } from "./linkRun";
import { first } from "./linkUrls";
import {
  noResolvedEntryError,
  noTargetScreenError,
  resolveError,
  typeWarningMessage,
} from "./messages";
import {
  getHomeScreenId,
  queryIsValid,
  resolveQueryData,
  withInitialPlayerState,
} from "./openLink";
import { handlePresentNavigation, routeBelow } from "./presentLink";

/** Finds an entry, in a feed or in the link itself, and opens it or its screen above home. */
export function useOpenSchemeHandler(options: SchemeHandlerOptions): void {
  const navigator = useNavigation();
  const { rivers, contentTypes } = usePickFromState(["rivers", "contentTypes"]);
  const below = routeBelow(navigator.currentRoute, true);
  // "/" is not the route of a screen, so the entry is stored under the home screen's route
  // instead.
  const [, setEntryContext] = OrvoPipesEntryContext.useOrvoPipesContext(
    below === "/" ? routePair("river", getHomeScreenId(rivers)) : below,
  );
  const latest = useLatest({ navigator, setEntryContext });

  useLinkRun(options, ({ query, url, isOwn }, { finish }) => {
    const open = async () => {
      const { entry: found, targetScreen } = await resolveQueryData(query, rivers, contentTypes);
      // Both errors end in the `catch` below, which logs them and goes home.
      if (!found) throw new Error(noResolvedEntryError(url));
      if (!targetScreen) throw new Error(noTargetScreenError(url));
      const entry = withInitialPlayerState(found, query);
      // At the start home opens by itself, and the link's screen has to open above it.
      if (latest.current.navigator.currentRoute === "/") await wait(200);
      // `type=video&id=7` opens the entry itself. With `screen_id=details` added, the screen is
      // opened and takes the entry from the context.
      const isEntryMeant =
        (first(query.type) || first(query.feed_locator)) && !first(query.screen_id);
      finish((done) => {
        // The entry is stored before navigating, so that it is in place when the new screen looks
        // for it.
        latest.current.setEntryContext(entry);
        const target = isEntryMeant ? entry : targetScreen;
        handlePresentNavigation(target, latest.current.navigator, rivers, true, isOwn);
        done();
      });
    };

    if (!queryIsValid(query)) {
      logger.warning({ message: typeWarningMessage(url), data: { query, url } });
      // No step is passed, so this handler leaves the navigation alone.
      finish();
      return;
    }
    open().catch((error: unknown) => {
      // Anything can be thrown, and only an `Error` has a stack to log.
      const stack = error instanceof Error ? error.stack : undefined;
      logger.warning({
        message: resolveError(url),
        data: { url, query, error: messageOf(error), stack },
      });
      finish((done) => {
        // Null stands for no target and makes the navigator go home.
        handlePresentNavigation(null, latest.current.navigator);
        done();
      });
    });
  });
}
