import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useFeedLoader } from "@sunvale/foundation/pipes/useFeedLoader";
import { setAppReady } from "@sunvale/foundation/store/appState";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { useEffect, useRef } from "react";
import { useRivers } from "../screens/riverHooks";
import { reloadLayout } from "./layoutReload";
import { wait, warnUnresolved } from "./linkRun";
import { first, isInternalUrl } from "./linkUrls";
import { decidePresentation, handlePresentNavigation, type PresentDecision } from "./presentLink";
import type { SchemeHandlerOptions } from "./schemeHandlers";

/** A feed that never comes must not keep the waiting view for ever. */
const FEED_TIMEOUT = 30_000;

/** A reload hides the app, and with it the waiting view: the view that comes back must not start it again. */
const reloads = new Map<string, "running" | "ended">();

/** Opens a screen, an entry of a feed or a web link, or puts another layout in place. */
export function usePresentSchemeHandler(options: SchemeHandlerOptions): void {
  const { query, url } = options;
  const navigator = useNavigation();
  const rivers = useRivers();
  const dispatch = useStoreDispatch();
  const { data: feed, error: feedError } = useFeedLoader({ feedUrl: first(query.data_source) });
  const decision = decidePresentation(query, rivers, { feed, error: feedError });
  const isHandled = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each link
  useEffect(() => {
    logger.info({ message: `Handling present url ${url}`, data: { query } });
  }, [url]);

  const reload = async (layoutId: string) => {
    const known = reloads.get(url);
    if (known === "ended") options.onFinish();
    if (known) return;
    reloads.set(url, "running");
    const home = await reloadLayout(layoutId, { url, query }, dispatch);
    options.onFinish((done) => {
      dispatch(setAppReady());
      if (home) navigator.replace(home);
      else navigator.goHome();
      done();
    });
    reloads.set(url, "ended");
    await wait();
    reloads.delete(url);
  };

  const handle = (decided: Exclude<PresentDecision, { kind: "wait" }>) => {
    if (isHandled.current) return;
    isHandled.current = true;
    if (decided.kind === "reload") reload(decided.layoutId);
    else if (decided.kind === "fail") options.onFinish(warnUnresolved(url, decided.reason));
    else {
      const pushScreen = isInternalUrl(url) || Boolean(first(query.link_url));
      options.onFinish((done) => {
        handlePresentNavigation(decided.data, navigator, pushScreen);
        done();
      });
    }
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the first decision counts
  useEffect(() => {
    if (decision.kind !== "wait") {
      handle(decision);
      return;
    }
    const reason = "nothing to present arrived in time";
    const timer = setTimeout(() => handle({ kind: "fail", reason }), FEED_TIMEOUT);
    return () => clearTimeout(timer);
  }, [decision.kind]);
}
