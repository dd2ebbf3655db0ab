import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { useEffect, useState } from "react";
import { useRivers } from "../screens/riverHooks";
import { reloadLayout } from "./layoutReload";
import { createLinkRun, type SchemeHandlerOptions } from "./linkRun";
import { first, isInternalUrl } from "./linkUrls";
import { decidePresentation, handlePresentNavigation, routeBelow } from "./presentLink";

/** The waiting view must not stay for ever if the feed never arrives. */
const FEED_TIMEOUT = 30_000;

/** Opens a screen, an entry of a feed or a web link, or replaces the layout. */
export function usePresentSchemeHandler(options: SchemeHandlerOptions): void {
  const { query, url, isOwn } = options;
  const navigator = useNavigation();
  const rivers = useRivers();
  const dispatch = useStoreDispatch();
  const { data: feed, error } = useFeedLoader({ feedUrl: first(query.data_source) });
  const decision = decidePresentation(query, rivers, { feed, error });
  const pushScreen = isInternalUrl(url) || Boolean(first(query.link_url));
  const [, setEntryContext] = OrvoPipesEntryContext.useOrvoPipesContext(
    routeBelow(navigator.currentRoute, pushScreen),
  );
  const [run] = useState(() => createLinkRun(options));

  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each link
  useEffect(() => {
    logger.info({ message: `Handling present url ${url}`, data: { query } });
  }, [url]);

  const reload = async (layoutId: string) => {
    const home = await reloadLayout(layoutId, { url, query }, dispatch);
    run.finish((done) => {
      if (home) navigator.replace(home);
      else navigator.goHome();
      done();
      // Has to come last, because the waiting view appears again as long as there is a link.
      dispatch(setAppReady());
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the first decision counts
  useEffect(() => {
    switch (decision.kind) {
      case "wait": {
        const reason = "nothing to present arrived in time";
        const timer = setTimeout(() => run.fail(reason), FEED_TIMEOUT);
        return () => clearTimeout(timer);
      }
      case "fail":
        return run.fail(decision.reason);
      case "reload":
        reload(decision.layoutId);
        return;
      case "open":
        run.finish((done) => {
          if (first(query.entry_id)) setEntryContext(decision.data);
          handlePresentNavigation(decision.data, navigator, rivers, pushScreen, isOwn);
          done();
        });
    }
  }, [decision.kind]);
}
