import { useNestedNavigationContext } from "@sunvale/foundation/contexts/navigationFlags";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { findPluginByIdentifier } from "@sunvale/foundation/plugins/lookup";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { inflateString } from "@sunvale/foundation/values/inflateString";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { objectToReadableString } from "@sunvale/foundation/values/text";
import { getHost } from "@sunvale/host/current";
import { useEffect, useRef, useState } from "react";
import { ActivityIndicator, StyleSheet, View } from "react-native";
import { riverLogger } from "./loggers";

const WEB_VIEW = "webview_screen_kf";
/** Milliseconds before another app opens, so that the screen below is shown first. */
const OPENING_DELAY = 1;

const DEVICE_DETAILS = [
  ["OS", "os_type"],
  ["Platform", "platform"],
  ["Version", "version_name"],
  ["UUID", "uuid"],
] as const;

/** Adds the device's details to mail for support, where the template has a place for them. */
export async function prepareLink(href: string): Promise<string> {
  if (!href.startsWith("mailto")) return href;
  const details = await Promise.all(
    DEVICE_DETAILS.map(async ([name, key]) => [name, (await sessionStorage.getItem(key)) ?? ""]),
  );
  const data = { deviceInfo: objectToReadableString(Object.fromEntries(details)) };
  return inflateString({ string: href, data }) ?? href;
}

const isLink = (screenData: unknown): screenData is FeedEntry =>
  memberOf(memberOf(screenData, "type"), "value") === "link";

function useOpenableLink(screenData: unknown): string | null {
  const [target, setTarget] = useState<string | null>(null);
  const first = useRef(screenData);
  useEffect(() => {
    const href = isLink(first.current) ? first.current.link?.href : undefined;
    if (!href) return;
    let isWanted = true;
    const check = async () => {
      const prepared = await prepareLink(href);
      if ((await getHost().links.canOpen(prepared)) && isWanted) setTarget(prepared);
    };
    check().catch((error: unknown) =>
      riverLogger.warning({ message: "The link cannot be checked", data: { href, error } }),
    );
    return () => {
      isWanted = false;
    };
  }, []);
  return target;
}

function OutsideLink({ target }: { target: string }) {
  const { goBack } = useNavigation(true);
  const isInTab = useNestedNavigationContext();
  const first = useRef({ target, leave: isInTab ? undefined : goBack });
  useEffect(() => {
    const { target: url, leave } = first.current;
    // Not cancelled when this screen is removed, since going back must not keep the link from opening.
    setTimeout(() => openOutside(url, riverLogger), OPENING_DELAY);
    leave?.();
  }, []);
  if (isInTab) return null;
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: "transparent" }]}>
      <ActivityIndicator color="#00ff00" size="large" />
    </View>
  );
}

/**
 * Opens a link entry: in the app when a web view can show it, else outside, and then goes back. From a tab there is no
 * way back, since that would close the other tabs too.
 */
export function LinkHandler({ screenData }: { screenData?: unknown }) {
  const { rivers, plugins } = usePickFromState(["rivers", "plugins"]);
  const target = useOpenableLink(screenData);
  if (!target) return null;

  const hasRiver = Object.values(rivers).some(({ type }) => type === WEB_VIEW);
  const plugin = hasRiver ? findPluginByIdentifier(WEB_VIEW, plugins) : undefined;
  const WebView = memberOf(plugin?.module, "Component") ?? plugin?.module ?? plugin;
  return isComponent<{ screenData: unknown }>(WebView) && target.startsWith("http") ? (
    <WebView screenData={screenData} />
  ) : (
    <OutsideLink target={target} />
  );
}
