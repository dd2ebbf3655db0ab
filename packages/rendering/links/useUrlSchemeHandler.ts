import { ownMember } from "@sunvale/config/values/ownMember";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { type SchemeHandlerOptions, useLinkRun } from "./linkRun";
import { parseUrl } from "./linkUrls";
import { handleByPlugin } from "./schemeHandlers";
import { useOpenSchemeHandler } from "./useOpenSchemeHandler";
import { usePresentSchemeHandler } from "./usePresentSchemeHandler";

/** A plugin's handler runs once per link, not once per drawing. */
function usePluginSchemeHandler(options: SchemeHandlerOptions): void {
  const { plugins } = usePickFromState("plugins");
  useLinkRun(options, ({ url }, run) => {
    handleByPlugin(url, plugins, run);
  });
}

/** The built-in handlers by host. */
export const schemeHandlerHooks: Record<string, (options: SchemeHandlerOptions) => void> = {
  present: usePresentSchemeHandler,
  open: useOpenSchemeHandler,
};

/** Handles a link while the waiting view is drawn. Each view belongs to one link, so its handler never changes. */
export function useUrlSchemeHandler({
  url,
  ...options
}: Omit<SchemeHandlerOptions, "query">): void {
  const { host, query } = parseUrl(url);
  const useHandler = ownMember(schemeHandlerHooks, host);
  (useHandler ?? usePluginSchemeHandler)({ query, url, ...options });
}
