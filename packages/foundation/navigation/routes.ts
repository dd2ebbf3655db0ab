import type { ContentTypeMap } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { utilsLogger } from "../logging/loggers";
import type { Rivers } from "../store/model";
import {
  entryType,
  getIdResolver,
  isLink,
  isPlayable,
  itemIsOfType,
  SCREEN_TYPES,
} from "./itemTypes";
import type { NavigationItem, RouteSegment, TargetScreen } from "./model";

/** The content types whose screens exist, each with the type of its screen. */
export type MappedContentTypes = Record<string, { screen_id: string; screenType: string }>;

type Route = string;

/**
 * A pair of a route. An id may hold slashes, which would be read as parts of the route. Percent signs are encoded, too,
 * so that an id with "%2F" stays as it is.
 */
export const routePair = (screenType: string, id: unknown): Route =>
  `/${screenType}/${String(id).replaceAll("%", "%25").replaceAll("/", "%2F")}`;

/** A route is "/" followed by pairs of a screen's type and id; an odd part at the end is a type without an id. */
export function getPathAttributes({ pathname }: { pathname: Route }): RouteSegment[] {
  if (pathname === "/" || !pathname) return [];
  const parts = pathname.split("/").slice(1);
  const segments: RouteSegment[] = [];
  for (let index = 0; index < parts.length; index += 2) {
    const [screenType = "", screenId = ""] = parts.slice(index, index + 2);
    segments.push({ screenType, screenId: screenId.replaceAll("%2F", "/").replaceAll("%25", "%") });
  }
  return segments;
}

const SCREEN_TYPE_OF: Record<string, string> = {
  player: "playable",
  general_content: "river",
  general: "river",
  login: "river",
};

export function layoutV2TypeMatcher(
  item: NavigationItem,
  contentTypes: Partial<MappedContentTypes> = {},
): string {
  const mapped = ownMember(contentTypes, entryType(item));
  if (!mapped && isPlayable(item)) return SCREEN_TYPES.PLAYABLE;
  if (!mapped && isLink(item)) return SCREEN_TYPES.LINK;
  const screenType = mapped?.screenType;
  return screenType ? (SCREEN_TYPE_OF[screenType] ?? screenType) : SCREEN_TYPES.RIVER;
}

export function getItemType(
  item: NavigationItem,
  layoutVersion: string | undefined,
  contentTypes?: Partial<MappedContentTypes>,
): string | undefined {
  if (layoutVersion === "v1") return Object.values(SCREEN_TYPES).find(itemIsOfType(item));
  if (layoutVersion === "v2") return layoutV2TypeMatcher(item, contentTypes);
  throw new Error(`Layout version: ${layoutVersion} is not supported`);
}

/** Items of these types name a screen of the layout. */
const OPENS_RIVER = new Set<string>([SCREEN_TYPES.MENU_ITEM, SCREEN_TYPES.CONTENT_SCREEN]);

export const getScreenIdForContentType = (
  item: NavigationItem,
  contentTypes: Partial<ContentTypeMap> | null | undefined,
): string | undefined => ownMember(contentTypes, entryType(item))?.screen_id;

export const getItemTargetId = (
  item: NavigationItem,
  screenType: string,
  contentTypes: Partial<ContentTypeMap>,
): string | number | undefined =>
  getScreenIdForContentType(item, contentTypes) || getIdResolver(screenType)(item);

/** The route that opens an item above another route; undefined for an item without an id. */
export function getTargetRoute(
  item: NavigationItem,
  prefix: Route | undefined,
  options: { contentTypes: Partial<MappedContentTypes>; layoutVersion: string | undefined },
): Route | undefined {
  const screenType = getItemType(item, options.layoutVersion, options.contentTypes);
  const id = screenType && getItemTargetId(item, screenType, options.contentTypes);
  if (!screenType || id === undefined || id === null || id === "") {
    const message = "An item without an id leads to no screen";
    utilsLogger.warning({ message, data: { title: item.title, type: item.type } });
    return undefined;
  }
  const written = OPENS_RIVER.has(screenType) ? SCREEN_TYPES.RIVER : screenType;
  return `${prefix ?? ""}${routePair(written, id)}`.replace("//", "/");
}

/** The last screen of a route. If it is not in the layout, the result has only the type and id from the route. */
export function getRiverFromRoute({
  route,
  rivers,
}: {
  route: Route;
  rivers: Rivers;
}): TargetScreen | null {
  const last = getPathAttributes({ pathname: route }).at(-1);
  if (!last) return null;
  const { screenType, screenId } = last;
  const named = ownMember(rivers, screenId);
  if (named) return named;
  const all = Object.values(rivers);
  const found =
    all.find(({ type }) => type === screenType) ??
    (screenType === SCREEN_TYPES.PLAYABLE
      ? all.find(({ plugin_type }) => plugin_type === "player")
      : undefined);
  return found ?? (screenId ? { screenType, screenId } : null);
}

/** A screen's id may begin with the same word. */
export const routeIsPlayerScreen = (route: Route | null | undefined): boolean =>
  /\/playable(\/|$)/.test(route ?? "");

/** Whether a player is open above another screen. */
export function isScreenPlayable(route: Route): boolean {
  const parts = route.split("/").slice(1);
  const typeAt = parts.length - 2;
  return typeAt > 0 && parts[typeAt] === SCREEN_TYPES.PLAYABLE;
}

interface RouteEntry {
  pathname: Route;
}

export const isPreviousRouteHook = (entries: readonly RouteEntry[]): boolean =>
  /\/hooks\/./.test(entries.at(-2)?.pathname ?? "");

/** The number of hook screens directly below the topmost one. */
export function getPreviousHooksCount({ entries }: { entries: readonly RouteEntry[] }): number {
  let count = 0;
  while (isPreviousRouteHook(entries.slice(0, entries.length - count))) count += 1;
  return count;
}

/** Whether the screen for this type of entry is set to open in the video modal. */
export function usesVideoModal(
  entry: NavigationItem,
  rivers: Rivers,
  contentTypes: Partial<ContentTypeMap> | null,
): unknown {
  const screenId = getScreenIdForContentType(entry, contentTypes);
  return ownMember(rivers, screenId)?.styles?.use_video_modal;
}

export function mapContentTypesToRivers({
  rivers,
  contentTypes,
}: {
  rivers: Rivers;
  contentTypes: ContentTypeMap | null | undefined;
}): MappedContentTypes {
  return Object.fromEntries(
    Object.entries(contentTypes ?? {}).flatMap(([type, record]) => {
      const screen = ownMember(rivers, record.screen_id);
      const screenType = screen?.plugin_type || screen?.type;
      return screenType ? [[type, { ...record, screenType }]] : [];
    }),
  );
}
