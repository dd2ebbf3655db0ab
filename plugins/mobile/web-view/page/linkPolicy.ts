import type { PageRequest } from "@sunvale/host/web-view/contract";

interface Surroundings {
  /** Without a bar the viewer could not return to the page, so links open outside the app. */
  isBarHidden: boolean;
  isApple: boolean;
  /** The address of the shown page; empty before the first one. */
  shownUrl: string;
}

/** The address without its fragment, which only names a place in the page. */
const pageOf = (url: string) => url.replace(/#.*$/s, "").replace(/\/$/, "");

/** Decides which addresses load in a web view that starts at the given one. */
export function createLinkPolicy(start: string) {
  const first = new Set([pageOf(start)]);
  return ({ url, navigationType }: PageRequest, surroundings: Surroundings): boolean => {
    const { isBarHidden, isApple, shownUrl } = surroundings;
    // Until a page is shown, other addresses are redirects of the first one.
    if (!shownUrl) first.add(pageOf(url));
    if (!isBarHidden || pageOf(url) === pageOf(shownUrl)) return true;
    return isApple ? navigationType !== "click" : !shownUrl || first.has(pageOf(url));
  };
}
