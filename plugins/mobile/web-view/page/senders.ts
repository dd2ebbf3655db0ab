import { originOf } from "@sunvale/foundation/http/urls";

/**
 * Tells the page's own messages from those of the frames in it, such as adverts: devices pass on both. `start` is the
 * address that the web view begins with.
 */
export function createSenderCheck(start: string) {
  let shown = originOf(start);
  let next = shown;
  return {
    /**
     * Notes which page is shown or about to be. Both count until the next one is there: its first messages may arrive
     * before its report, and a download leaves the shown page in place.
     */
    follow({ url, loading }: { url: string; loading: boolean }): void {
      next = originOf(url);
      if (!loading) shown = next;
    },
    isPage(sender: string): boolean {
      const origin = originOf(sender);
      return origin !== undefined && (origin === shown || origin === next);
    },
  };
}
