import type { PageRequest } from "@sunvale/host/web-view/contract";

interface Surroundings {
  /** The screen has no bar to come back with: its page stays, and links open outside the app. */
  isBarHidden: boolean;
  isApple: boolean;
  /** What is shown now; empty before the first page. */
  shownUrl: string;
}

/** The same page, wherever in it the address points. */
const pageOf = (url: string) => url.replace(/#.*$/s, "").replace(/\/$/, "");

/** Decides for one web view, which begins with the given address, what loads in it. */
export function createLinkPolicy(start: string) {
  const first = new Set([pageOf(start)]);
  return ({ url, navigationType }: PageRequest, surroundings: Surroundings): boolean => {
    const { isBarHidden, isApple, shownUrl } = surroundings;
    // Before there is a page, the address is only led on to where it lies now.
    if (!shownUrl) first.add(pageOf(url));
    if (!isBarHidden || pageOf(url) === pageOf(shownUrl)) return true;
    return isApple ? navigationType !== "click" : !shownUrl || first.has(pageOf(url));
  };
}
