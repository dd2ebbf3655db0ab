import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { appStore } from "@sunvale/foundation/store/appStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { type LinkQuery, parseUrl } from "./linkUrls";
import { deliverLink } from "./pendingLink";

/** One step of navigation, which says when it is done. */
export type FinishStep = (done: () => void) => void;

export interface SchemeHandlerOptions {
  query: LinkQuery;
  url: string;
  onFinish: (step?: FinishStep) => void;
}

/** The hosts that the app answers itself, while its waiting view is drawn. */
export const BUILT_IN_HOSTS = ["present", "open"];

/** The operation of the first plugin that answers the link's host. */
export function findSchemeHandler(host: string, url: string, plugins: PluginList): Operation {
  const plugin = Array.from(plugins).find(
    ({ module }) => memberOf(memberOf(module, "urlScheme"), "host") === host,
  );
  return (
    moduleOperation(memberOf(plugin?.module, "urlScheme"), "handler") ??
    (() => {
      throw new Error(`Non of the installed plugins knows how to handle this urlScheme ${url}`);
    })
  );
}

/** Runs the address of an entry of type "action". */
export function handleActionSchemeUrl({ url }: { url: string }): void {
  const { host, query } = parseUrl(url);
  // The built-in handlers work behind the waiting view, which links from outside reach.
  if (BUILT_IN_HOSTS.includes(host)) {
    deliverLink(url);
    return;
  }
  const onFinish = (step?: FinishStep) => step?.(() => {});
  try {
    findSchemeHandler(host, url, appStore.get("plugins"))({ query, url, onFinish });
  } catch (error) {
    logger.warning({ message: `unable to resolve ${url}: ${messageOf(error)}`, exception: error });
  }
}
