import type { LayoutScreen } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { getParentRoute } from "@sunvale/foundation/contexts/entryContext";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { isScreenPlayable } from "@sunvale/foundation/navigation/routes";
import type { Feed, FeedEntry } from "@sunvale/foundation/pipes/model";
import type { Rivers } from "@sunvale/foundation/store/model";
import { decodeAddress, first, type LinkQuery } from "./linkUrls";

/** Opens what a link names. If a film is playing, it is closed first, so that Back leads to the screen before it. */
export function handlePresentNavigation(
  data: NavigationItem | null | undefined,
  navigator: Navigator,
  /** Unused, but plugins pass it. */
  _rivers?: Rivers,
  pushScreen = false,
  isOwn = false,
): void {
  if (!data) {
    navigator.goHome();
  } else if (isScreenPlayable(navigator.currentRoute)) {
    navigator.goBack();
    navigator.push(data);
  } else {
    const marked = Object.assign({ ...data }, { isDeepLink: !isOwn });
    navigator[pushScreen ? "push" : "replace"](marked);
  }
}

/** The route below the screen that a link opens, where that screen looks for its entry. */
export function routeBelow(currentRoute: string, pushScreen: boolean): string {
  if (isScreenPlayable(currentRoute)) return getParentRoute(currentRoute);
  return pushScreen ? currentRoute : "/";
}

export const findRiver = (query: LinkQuery, rivers: Rivers): LayoutScreen | null =>
  ownMember(rivers, first(query.screen_id)) ?? null;

function toLinkEntry(query: LinkQuery, rivers: Rivers): FeedEntry {
  const river = findRiver(query, rivers);
  return {
    id: "url_scheme_entry",
    type: { value: first(query.content_type) ?? "link" },
    link: {
      type: "text/html",
      href: decodeAddress(first(query.link_url) ?? "", decodeURIComponent),
    },
    extensions: { showNavBar: first(query.show_nav_bar) === "true" },
    ...(river && { screen_type: river.id }),
  };
}

export type PresentDecision =
  | { kind: "open"; data: NavigationItem | null }
  | { kind: "reload"; layoutId: string }
  | { kind: "wait" }
  | { kind: "fail"; reason: unknown };

interface LoadedFeed {
  feed: Feed | null;
  error?: unknown;
}

/** Decides what a "present" link opens, or that its feed has to be waited for. */
export function decidePresentation(
  query: LinkQuery,
  rivers: Rivers,
  loaded: LoadedFeed,
): PresentDecision {
  try {
    return decide(query, rivers, loaded);
  } catch (reason) {
    return { kind: "fail", reason };
  }
}

function decide(query: LinkQuery, rivers: Rivers, { feed, error }: LoadedFeed): PresentDecision {
  const open = (data: NavigationItem | null): PresentDecision => ({ kind: "open", data });
  const layoutId = first(query.rivers_configuration_id);
  const source = first(query.data_source);
  const entryId = first(query.entry_id);
  const screenId = first(query.screen_id);

  if (first(query.link_url)) return open(toLinkEntry(query, rivers));
  if (layoutId) return { kind: "reload", layoutId };
  if (feed && entryId) return open(findEntry(feed, entryId, first(query.resumeTime)));
  if (feed && source) return open({ content: { src: source }, screen_type: screenId });
  const river = findRiver(query, rivers);
  if (river) return open(river);
  // The first letter is a Cyrillic one: logs are searched for the message as it is.
  if (screenId) return { kind: "fail", reason: "\u0441an not proceed this URL" };
  if (source && !error) return { kind: "wait" };
  return { kind: "fail", reason: error ?? "it names nothing to present" };
}

function findEntry(feed: Feed, entryId: string, resumeTime: string | undefined): FeedEntry | null {
  const entry = feed.entry?.find(({ id }) => String(id) === entryId);
  if (!entry || !resumeTime) return entry ?? null;
  // The date is that of the entry's own position. With it, the link's position would replace the viewer's newest one.
  const { resumeLastUpdate, ...extensions } = entry.extensions ?? {};
  return { ...entry, extensions: { ...extensions, resumeTime } };
}
