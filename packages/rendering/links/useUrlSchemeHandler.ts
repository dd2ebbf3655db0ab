import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useLinkRun, warnUnresolved } from "./linkRun";
import { parseUrl } from "./linkUrls";
import { findSchemeHandler, type SchemeHandlerOptions } from "./schemeHandlers";
import { useOpenSchemeHandler } from "./useOpenSchemeHandler";
import { usePresentSchemeHandler } from "./usePresentSchemeHandler";

/** A plugin's handler runs once per link, not once per drawing. */
function usePluginSchemeHandler(options: SchemeHandlerOptions): void {
  const { plugins } = usePickFromState("plugins");
  useLinkRun(options, ({ url, query }, finish) => {
    try {
      findSchemeHandler(parseUrl(url).host, url, plugins)({ query, url, onFinish: finish });
    } catch (error) {
      finish(warnUnresolved(url, error));
    }
  });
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
