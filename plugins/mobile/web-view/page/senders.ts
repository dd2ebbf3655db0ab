import { originOf } from "@sunvale/foundation/http/urls";

interface Message {
  data: unknown;
  sender: string;
}

/** More early messages than any page sends. */
const MOST_EARLY = 20;

/**
 * Tells the page's own messages from those of the frames in it, such as adverts: devices pass on both. `start` is the
 * address that the web view begins with.
 */
export function createSenderCheck(start: string) {
  let shown = originOf(start);
  let started = shown;
  let early: Message[] = [];
  const isPage = ({ sender }: Message) => shown !== undefined && originOf(sender) === shown;
  return {
    /** Returns the messages to follow: none if it does not come from the page, or not yet. */
    take(message: Message): Message[] {
      if (isPage(message)) return [message];
      // A page may send something before the device reports it.
      early = [...early, message].slice(-MOST_EARLY);
      return [];
    },
    /**
     * Notes which page is there, and returns what it has already sent. A download leaves the last page in place: Apple's
     * devices report only its start, Android's only its end.
     */
    follow({ url, loading }: { url: string; loading: boolean }): Message[] {
      const origin = originOf(url);
      if (loading) started = origin;
      if (loading || origin !== started) return [];
      shown = origin;
      const own = early.filter(isPage);
      early = [];
      return own;
    },
  };
}
