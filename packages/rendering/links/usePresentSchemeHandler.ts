import { readSessionItems, type SessionItems } from "@sunvale/foundation/layouts/layoutFiles";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import type { Navigator } from "@sunvale/foundation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { setAppReady } from "@sunvale/foundation/store/appState";
import type { StoreDispatch } from "@sunvale/foundation/store/appStore";
import { useEffect, useRef } from "react";
import { useDispatch } from "react-redux";
import { useRivers } from "../screens/riverHooks";
import { reloadLayout } from "./layoutReload";
import { beginLink, type Finish, messageOf, warnUnresolved } from "./linkRun";
import { first, isInternalUrl, type LinkQuery } from "./linkUrls";
import { decidePresentation, handlePresentNavigation } from "./presentLink";
import type { SchemeHandlerOptions } from "./schemeHandlers";

/** A feed that never comes must not keep the waiting view for ever. */
const FEED_TIMEOUT = 30_000;

async function presentLayout(
  layoutId: string,
  { url, query }: { url: string; query: LinkQuery },
  {
    navigator,
    dispatch,
    finish,
  }: { navigator: Navigator; dispatch: StoreDispatch; finish: Finish },
) {
  let sessionData: SessionItems = {};
  try {
    sessionData = await readSessionItems();
    const home = await reloadLayout(layoutId, sessionData, dispatch);
    finish((done) => {
      dispatch(setAppReady());
      if (home) navigator.replace(home);
      done();
    });
  } catch (error) {
    const names = Object.keys(sessionData);
    logger.error({
      message: `Cannot handle present url ${url}`,
      // The session holds tokens as well: which values there are is all that helps.
      data: { query, error: messageOf(error), sessionData: names },
    });
    finish((done) => {
      dispatch(setAppReady());
      navigator.goHome();
      done();
    });
  }
}

/** Opens a screen, an entry of a feed or a web link, or puts another layout in place. */
export function usePresentSchemeHandler(options: SchemeHandlerOptions): void {
  const { query, url } = options;
  const navigator = useNavigation();
  const rivers = useRivers();
  const dispatch: StoreDispatch = useDispatch();
  const { data: feed, error: feedError } = useFeedLoader({ feedUrl: first(query.data_source) });
  const run = useRef<Finish | null>(null);
  const latest = useRef({ options, navigator, dispatch });
  latest.current = { options, navigator, dispatch };

  useEffect(() => {
    const { options: given } = latest.current;
    logger.info({ message: `Handling present url ${given.url}`, data: { query: given.query } });
    run.current = beginLink(given);
    const timer = setTimeout(() => {
      run.current?.(warnUnresolved(given.url, "nothing to present arrived in time"));
    }, FEED_TIMEOUT);
    return () => clearTimeout(timer);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a link's query follows from its address
  useEffect(() => {
    const finish = run.current;
    if (!finish) return;
    const surroundings = { ...latest.current, finish };
    try {
      const decision = decidePresentation(query, rivers, feed);
      if (decision.kind === "wait") {
        const isHopeless = Boolean(feedError) || !first(query.data_source);
        if (isHopeless) finish(warnUnresolved(url, feedError ?? "it names nothing to present"));
        return;
      }
      run.current = null;
      if (decision.kind === "reload") {
        presentLayout(decision.layoutId, { url, query }, surroundings);
        return;
      }
      const pushScreen = isInternalUrl(url) || Boolean(first(query.link_url));
      finish((done) => {
        handlePresentNavigation(decision.data, latest.current.navigator, rivers, pushScreen);
        done();
      });
    } catch (error) {
      finish(warnUnresolved(url, error));
    }
  }, [url, rivers, feed, feedError]);
}
