import type { LinkService } from "../contract";
import type { EventSource } from "../deviceEvents";
import { bearsScript } from "../links";

/** Code around the page sends the app a link as this event of the window, with the address as its detail. */
const LINK_EVENT = "openlink";

export const createLinks = (initialUrl: string | null): LinkService => ({
  getInitialUrl: async () => initialUrl,
  canOpen: async (url) => !bearsScript(url),
  async open(url) {
    if (bearsScript(url)) throw new Error("The address would run script");
    window.open(url, "_blank", "noopener,noreferrer");
  },
});

/** Links that arrive before the app listens are kept until it does. */
export function deliverLinks(events: EventSource, initialUrl: string | null): EventSource {
  const waiting = initialUrl ? [initialUrl] : [];
  let isHeard = false;
  const send = (url: string) => events.send("handleOpenUrl", { url });
  window.addEventListener(LINK_EVENT, (event) => {
    const url = event instanceof CustomEvent ? String(event.detail) : "";
    if (isHeard) send(url);
    else waiting.push(url);
  });
  return {
    ...events,
    subscribe(name, listener) {
      const unsubscribe = events.subscribe(name, listener);
      if (name === "handleOpenUrl") {
        isHeard = true;
        setTimeout(() => waiting.splice(0).forEach(send));
      }
      return unsubscribe;
    },
  };
}
