import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useEffect, useRef } from "react";
import { beginLink, messageOf, wait } from "./linkRun";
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
import { handlePresentNavigation } from "./presentLink";
import type { SchemeHandlerOptions } from "./schemeHandlers";

/** Finds an entry, in a feed or in the link itself, and opens it or its screen above home. */
export function useOpenSchemeHandler(options: SchemeHandlerOptions): void {
  const navigator = useNavigation();
  const { rivers, contentTypes } = usePickFromState(["rivers", "contentTypes"]);
  const [, setEntryContext] = OrvoPipesEntryContext.useOrvoPipesContext(
    `/river/${getHomeScreenId(rivers)}`,
  );
  const latest = useRef({ options, navigator, rivers, contentTypes, setEntryContext });
  latest.current = { options, navigator, rivers, contentTypes, setEntryContext };

  useEffect(() => {
    const { options: given } = latest.current;
    const { query, url } = given;
    const finish = beginLink(given);
    if (!finish) return;

    const open = async () => {
      const { rivers: screens, contentTypes: types } = latest.current;
      const found = await resolveQueryData(query, screens, types);
      if (!found.entry) throw new Error(noResolvedEntryError(url));
      const { targetScreen } = found;
      if (!targetScreen) throw new Error(noTargetScreenError(url));
      const entry = withInitialPlayerState(found.entry, query);
      // Home opens by itself once the app is launched; the link's screen goes on top of it.
      if (latest.current.navigator.currentRoute === "/") await wait();
      latest.current.setEntryContext(entry);
      const isEntryMeant =
        (first(query.type) || first(query.feed_locator)) && !first(query.screen_id);
      finish((done) => {
        const target = isEntryMeant ? entry : targetScreen;
        handlePresentNavigation(target, latest.current.navigator, screens, true);
        done();
      });
    };

    if (!queryIsValid(query)) {
      logger.warning({ message: typeWarningMessage(url), data: { query, url } });
      finish();
      return;
    }
    open().catch((error: unknown) => {
      const stack = error instanceof Error ? error.stack : undefined;
      logger.warning({
        message: resolveError(url),
        data: { url, query, error: messageOf(error), stack },
      });
      finish((done) => {
        handlePresentNavigation(null, latest.current.navigator, latest.current.rivers);
        done();
      });
    });
  }, []);
}
