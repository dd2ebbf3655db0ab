import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useEffect, useRef } from "react";
import { beginLink, warnUnresolved } from "./linkRun";
import { parseUrl } from "./linkUrls";
import { findSchemeHandler, type SchemeHandlerOptions } from "./schemeHandlers";
import { useOpenSchemeHandler } from "./useOpenSchemeHandler";
import { usePresentSchemeHandler } from "./usePresentSchemeHandler";

/** A plugin's handler runs once per link, not once per drawing. */
function usePluginSchemeHandler({ url, query, onFinish }: SchemeHandlerOptions): void {
  const { plugins } = usePickFromState("plugins");
  const first = useRef({ plugins, url, query, onFinish });
  useEffect(() => {
    const given = first.current;
    const finish = beginLink(given);
    if (!finish) return;
    try {
      const handle = findSchemeHandler(parseUrl(given.url).host, given.url, given.plugins);
      handle({ query: given.query, url: given.url, onFinish: finish });
    } catch (error) {
      finish(warnUnresolved(given.url, error));
    }
  }, []);
}

/** The built-in handlers by host. */
export const schemeHandlerHooks: Record<string, (options: SchemeHandlerOptions) => void> = {
  present: usePresentSchemeHandler,
  open: useOpenSchemeHandler,
};

/** Handles a link while the waiting view is drawn. The view belongs to one link, so the handler stays the same. */
export function useUrlSchemeHandler({
  url,
  onFinish,
}: Pick<SchemeHandlerOptions, "url" | "onFinish">): void {
  const { host, query } = parseUrl(url);
  const useHandler = Object.hasOwn(schemeHandlerHooks, host) ? schemeHandlerHooks[host] : undefined;
  (useHandler ?? usePluginSchemeHandler)({ query, url, onFinish });
}
