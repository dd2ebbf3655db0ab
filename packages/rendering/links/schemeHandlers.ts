import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { appStore } from "@sunvale/foundation/store/appStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createLinkRun, type LinkRun } from "./linkRun";
import { parseUrl } from "./linkUrls";
import { deliverLink } from "./pendingLink";

/** The hosts of links that the app handles itself, while its waiting view is drawn. */
export const BUILT_IN_HOSTS = ["present", "open"];

/** The handler of the first plugin for the link's host. */
function findSchemeHandler(host: string, url: string, plugins: PluginList): Operation {
  const plugin = Array.from(plugins).find(
    ({ module }) => memberOf(memberOf(module, "urlScheme"), "host") === host,
  );
  const handler = moduleOperation(memberOf(plugin?.module, "urlScheme"), "handler");
  if (handler) return handler;
  throw new Error(`Non of the installed plugins knows how to handle this urlScheme ${url}`);
}

/** Lets a plugin handle a link. If the plugin fails, at once or later, the link has ended. */
export async function handleByPlugin(
  url: string,
  plugins: PluginList,
  { finish, fail }: LinkRun,
): Promise<void> {
  const { host, query } = parseUrl(url);
  try {
    await findSchemeHandler(host, url, plugins)({ query, url, onFinish: finish });
  } catch (error) {
    fail(error);
  }
}

/** Runs the address of an entry of type "action". */
export function handleActionSchemeUrl({ url }: { url: string }): void {
  // The built-in handlers need the waiting view, which only appears for links from outside.
  if (BUILT_IN_HOSTS.includes(parseUrl(url).host)) {
    deliverLink(url);
    return;
  }
  const run = createLinkRun({ url, onFinish: (step) => step?.(() => {}) });
  handleByPlugin(url, appStore.get("plugins"), run);
}
