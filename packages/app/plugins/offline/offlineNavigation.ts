/*
 * Decides whether an item may open without a network, and provides the alert for when it may not.
 * `useOfflineNavigation` gives a check that lets everything pass unless the device is known to be
 * offline, and then asks `worksOffline`. The check only answers; opening the item or showing the
 * alert is left to the caller.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { useConnectionInfo } from "@sunvale/foundation/network/connection";
import { dialogTexts } from "@sunvale/foundation/plugins/configurationHooks";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { getHost } from "@sunvale/host/current";
import { useCallback } from "react";
import { manifest } from "./manifest";
import { useOfflineExperienceConfiguration } from "./useOfflineExperienceConfiguration";

type Mode = "PUSH" | "REPLACE" | "REPLACE_TOP";

const has = (target: object, ...names: string[]) => names.every((name) => name in target);

/**
 * The key `supports_offline` has to be present for a screen to be recognised, but its value may be
 * false.
 */
const isScreen = (target: object) => has(target, "name", "id", "supports_offline");
const isEntry = (target: object) => has(target, "title", "summary") && !has(target, "entry");

const menuTargets = (river: LayoutScreen | undefined): unknown[] =>
  river?.navigations
    ?.find(({ category }) => category === "menu")
    ?.nav_items.map(({ data }) => data?.target) ?? [];

/** Whether an item may be opened while there is no network. */
export function worksOffline(
  target: NavigationItem | LayoutScreen,
  mode: Mode,
  activeRiver: LayoutScreen | undefined,
): boolean {
  // An undefined id has to be ruled out first: menu items without a target yield undefined, and
  // `includes` would match the two.
  if (target.id !== undefined && menuTargets(activeRiver).includes(target.id)) return true;
  if (isScreen(target)) {
    const supports = (name: string) => getBoolFromConfigValue(memberOf(target, name));
    // Only a full `REPLACE` counts here; `REPLACE_TOP` is treated like `PUSH`.
    return supports("supports_offline") || supports("home_offline") || mode === "REPLACE";
  }
  const extensions = memberOf(target, "extensions");
  return isEntry(target) && getBoolFromConfigValue(memberOf(extensions, "supports_offline"));
}

export function useOfflineNavigation(activeRiver: LayoutScreen | undefined) {
  // Anything but false, such as a state not yet known, counts as online in the check below.
  const isOnline = useConnectionInfo(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a river is known by its id
  return useCallback(
    (target: NavigationItem | LayoutScreen, mode: Mode) =>
      isOnline !== false || worksOffline(target, mode, activeRiver),
    [isOnline, activeRiver?.id],
  );
}

/** Tells the viewer that there is no network, and offers to try again. */
export function useOfflineAlert() {
  const { localizations } = useOfflineExperienceConfiguration();
  return useCallback(
    (retry: () => void) => {
      const text = dialogTexts(localizations, manifest());
      getHost().dialogs.alert(text("offline_alert_title"), text("offline_alert_message"), [
        { text: text("offline_cancel_button_label"), style: "cancel" },
        { text: text("offline_retry_button_label"), onPress: retry },
      ]);
    },
    [localizations],
  );
}
