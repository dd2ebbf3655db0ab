import type { ContentTypeMap, LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { entryType } from "@sunvale/foundation/navigation/itemTypes";
import type {
  NavigationItem,
  ScreenState,
  TargetScreen,
} from "@sunvale/foundation/navigation/model";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import {
  getRiverFromRoute,
  getScreenIdForContentType,
  getTargetRoute,
  type MappedContentTypes,
} from "@sunvale/foundation/navigation/routes";
import { findPluginByType } from "@sunvale/foundation/plugins/lookup";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import type { Rivers } from "@sunvale/foundation/store/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { navigatorLogger } from "./logger";

export type NavigationTarget =
  | { externalUrl: string }
  | {
      externalUrl?: undefined;
      targetRoute?: string;
      screen?: TargetScreen | null;
      entry?: NavigationItem;
    };

export function targetShouldOpenExternally({ link, extensions, ...item }: NavigationItem): boolean {
  if (!link?.href) return false;
  const opensOutside = extensions?.open_external_url;
  return (
    entryType(item) === "external_url" ||
    link.href.includes("external_url=true") ||
    opensOutside === true ||
    opensOutside === "true"
  );
}

export function getNavigationTarget(
  item: NavigationItem,
  routePrefix: string,
  contentTypes: MappedContentTypes,
  layoutVersion: string,
  rivers: Rivers,
): NavigationTarget {
  const href = item.link?.href;
  if (href && targetShouldOpenExternally(item)) return { externalUrl: href };

  const type = entryType(item);
  if ("screen_type" in item && !item.screen_type && !ownMember(contentTypes, type)) {
    const place = layoutVersion === "v1" ? "connected screen or feed" : "types mapping or feed";
    navigatorLogger.warning(`Couldn't find a navigation target\nCheck your ${place}`);
    return {};
  }
  const targetRoute = getTargetRoute(item, routePrefix, { contentTypes, layoutVersion });
  return {
    targetRoute,
    screen: targetRoute ? getRiverFromRoute({ route: targetRoute, rivers }) : null,
    entry: type || layoutVersion === "v1" ? item : undefined,
  };
}

export function getTargetScreen({
  entry,
  rivers,
  contentTypes,
}: {
  entry: NavigationItem;
  rivers: Rivers;
  contentTypes: ContentTypeMap;
}): LayoutScreen | undefined {
  const screenId = getScreenIdForContentType(entry, contentTypes);
  return ownMember(rivers, screenId);
}

const isPlayer = ({ plugin_type, screenType }: TargetScreen) =>
  plugin_type === "player" || screenType === "playable";

/** A player screen has the orientation of the player's configuration, unless the layout sets one. */
function withOrientation(screen: TargetScreen, plugins: PluginList): TargetScreen {
  if (screen.general?.screen_orientation || !isPlayer(screen)) return screen;
  const player = findPluginByType("player", plugins, { returnFullObject: true, skipWarning: true });
  const configured = memberOf(player?.configuration, "screen_orientation");
  return {
    ...screen,
    general: { ...screen.general, screen_orientation: configured || "landscapeSensor" },
  };
}

/** The screen data that readers get: the entry with the screen it leads to, or the screen itself. */
export function legacyScreenData(
  state: ScreenState | null | undefined,
  plugins: PluginList = [],
): Record<string, unknown> {
  if (!state) return {};
  const screen = state.screen && withOrientation(state.screen, plugins);
  return state.entry ? { ...state.entry, targetScreen: screen } : { ...screen };
}

export const openExternalUrl = (url: string) => openOutside(url, navigatorLogger);
