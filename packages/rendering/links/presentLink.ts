import type { LayoutScreen } from "@sunvale/config/formats";
import type { Feed, FeedEntry, NavigationItem, Navigator, Rivers } from "@sunvale/foundation/model";
import { isScreenPlayable } from "@sunvale/foundation/navigation/routes";
import { first, type LinkQuery } from "./linkUrls";

/** Opens what a link names. From the player the viewer gets back to where the film was started. */
export function handlePresentNavigation(
  data: NavigationItem | null | undefined,
  navigator: Navigator,
  _rivers: Rivers,
  pushScreen = false,
): void {
  if (!data) return navigator.goHome();
  if (isScreenPlayable(navigator.currentRoute)) {
    navigator.goBack();
    return navigator.push(data);
  }
  const marked = Object.assign({ ...data }, { isDeepLink: true });
  if (pushScreen) navigator.push(marked);
  else navigator.replace(marked);
}

export const findRiver = (query: LinkQuery, rivers: Rivers): LayoutScreen | null =>
  rivers[first(query.screen_id) ?? ""] ?? null;

function toLinkEntry(query: LinkQuery, rivers: Rivers): FeedEntry {
  const river = findRiver(query, rivers);
  return {
    id: "url_scheme_entry",
    type: { value: first(query.content_type) ?? "link" },
    link: { type: "text/html", href: decodeURIComponent(first(query.link_url) ?? "") },
    extensions: { showNavBar: first(query.show_nav_bar) === "true" },
    ...(river && { screen_type: river.id }),
  };
}

export type PresentDecision =
  | { kind: "open"; data: NavigationItem | null }
  | { kind: "reload"; layoutId: string }
  | { kind: "wait" };

/** What a "present" link opens, as far as it can be said yet. */
export function decidePresentation(
  query: LinkQuery,
  rivers: Rivers,
  feed: Feed | null,
): PresentDecision {
  const open = (data: NavigationItem | null): PresentDecision => ({ kind: "open", data });
  const layoutId = first(query.rivers_configuration_id);
  const source = first(query.data_source);
  const entryId = first(query.entry_id);
  const screenId = first(query.screen_id);

  if (first(query.link_url)) return open(toLinkEntry(query, rivers));
  if (layoutId) return { kind: "reload", layoutId };
  if ((source || entryId) && feed) {
    if (!entryId) return open({ content: { src: source }, screen_type: screenId });
    const entry = feed.entry?.find(({ id }) => id === entryId);
    const resumeTime = first(query.resumeTime);
    if (!entry || !resumeTime) return open(entry ?? null);
    return open({ ...entry, extensions: { ...entry.extensions, resumeTime } });
  }
  const river = findRiver(query, rivers);
  if (river) return open(river);
  // The first letter is a Cyrillic one: logs are searched for the message as it is.
  if (screenId) throw new Error("\u0441an not proceed this URL");
  return { kind: "wait" };
}
