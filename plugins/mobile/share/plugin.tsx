/*
 * Provides the action that shares an entry through the host's dialog. The provider reads the
 * plugin's configuration and puts a context value around its children; invoking the action builds
 * the content from the entry, whose own extensions go before the configured message, and hands it
 * to the host.
 */
import { logger } from "@sunvale/foundation/logging/loggers";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { inflateString } from "@sunvale/foundation/values/inflateString";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";
import { provideAround } from "@sunvale/rendering/actions/provideAround";
import type { ActionContextValue } from "@sunvale/rendering/actions/useActions";
import { createContext, type ReactNode, useMemo } from "react";
import { getManifest, SHARE_ACTION } from "./manifest";

const ShareContext = createContext<ActionContextValue>({ invokeAction: () => {} });

/** Fills in the entry's values as they are read; within an address, they are encoded. */
function fillMessage(template: string, entry: FeedEntry): string {
  const inflate = (string: string) => inflateString({ string, data: entry }) ?? "";
  return template.replace(/\{\{([^}]+)\}\}/g, (placeholder, name: string, offset: number) => {
    const isInAddress = /\/\S*$/.test(inflate(template.slice(0, offset)));
    return isInAddress ? inflate(placeholder) : String(valueAt(entry, name.trim()) ?? "");
  });
}

/** Android's share sheet has no field for an address, so the message contains it. */
export function shareContent(entry: FeedEntry, configuredMessage: unknown) {
  const { extensions, link } = entry;
  const template = asText(extensions?.share_message) ?? asText(configuredMessage) ?? "";
  const message = fillMessage(template, entry);
  const url = asText(extensions?.share_url) ?? asText(link?.href);
  if (getPlatform() !== "android") return { message, ...(url && { url }) };
  // An empty message is filtered out, so the address then stands alone without a leading space.
  return { message: [message, url].filter(Boolean).join(" "), title: message };
}

async function share(entry: FeedEntry, configuredMessage: unknown): Promise<void> {
  // Covers a missing host as well as a rejected dialog, so callers may drop the promise.
  try {
    await getHost().dialogs.share(shareContent(entry, configuredMessage));
  } catch (exception) {
    logger.warning({ message: "The entry cannot be shared", data: { id: entry.id }, exception });
  }
}

function Share({ children }: { children?: ReactNode }) {
  const { configurationFields, localizations } = usePluginConfiguration(
    SHARE_ACTION,
    getManifest(),
  );
  const value = useMemo((): ActionContextValue => {
    const { share_message, flavour_1_share_asset, flavour_2_share_asset } = configurationFields;
    // Built once per configuration, so all entries get the same object and the state keeps its
    // identity between renders.
    const state = {
      state: 0,
      label: localizations.share_label ?? undefined,
      asset: [flavour_1_share_asset, flavour_2_share_asset],
    };
    return {
      invokeAction: (entry) => void share(entry, share_message),
      initialEntryState: () => state,
    };
  }, [configurationFields, localizations]);
  return <ShareContext value={value}>{children}</ShareContext>;
}

export const ShareContextProvider = provideAround(Share);

export const shareAction = {
  actionName: "native share",
  contextProvider: ShareContextProvider,
  context: ShareContext,
};
