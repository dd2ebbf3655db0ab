/*
 * Fulfils parts of the host's contract with what a browser offers: the page's visibility, its
 * connection events, new windows and built-in dialogs. Subscriptions hand back a function that
 * removes their listeners, and the state of the app is read afresh at each use instead of being
 * stored.
 */
import type {
  AppStateName,
  AppStateService,
  Dialogs,
  LinkService,
  NetworkService,
} from "../contract";
import { bearsScript } from "../links";

const currentState = (): AppStateName => (document.hidden ? "background" : "active");

/** The page in front of the viewer is an active app. */
export const appState: AppStateService = {
  get current() {
    return currentState();
  },
  subscribe(listener) {
    // Made anew for each subscription, so that ending one leaves the others in place.
    const tell = () => listener(currentState());
    document.addEventListener("visibilitychange", tell);
    return () => document.removeEventListener("visibilitychange", tell);
  },
};

export const network: NetworkService = {
  subscribe(listener) {
    const tell = () => {
      const isOnline = navigator.onLine;
      listener({
        type: isOnline ? "other" : "none",
        isConnected: isOnline,
        isInternetReachable: isOnline,
        details: {},
      });
    };
    window.addEventListener("online", tell);
    window.addEventListener("offline", tell);
    tell();
    return () => {
      window.removeEventListener("online", tell);
      window.removeEventListener("offline", tell);
    };
  },
};

export const createLinks = (initialUrl: string | null): LinkService => ({
  getInitialUrl: async () => initialUrl,
  canOpen: async (url) => !bearsScript(url),
  async open(url) {
    // Checked here as well, since a caller may skip `canOpen`; in an async function the error
    // arrives as a rejected promise.
    if (bearsScript(url)) throw new Error("The address would run script");
    window.open(url, "_blank", "noopener,noreferrer");
  },
});

/** The browser's own dialogs: Enter and Escape answer them, so a remote does. */
export const dialogs: Dialogs = {
  alert(title, message, buttons = []) {
    const text = [title, message].filter(Boolean).join("\n\n");
    const cancel = buttons.find(({ style }) => style === "cancel");
    // With "No" as the cancel button and "Yes" after it, confirming runs "Yes" and dismissing runs
    // "No". A single button of either kind runs once the plain alert is closed.
    const accept = buttons.findLast((button) => button !== cancel);
    // The app goes on drawing before the dialog stops the page.
    setTimeout(() => {
      if (cancel && accept) (window.confirm(text) ? accept : cancel).onPress?.();
      else {
        window.alert(text);
        (accept ?? cancel)?.onPress?.();
      }
    });
  },
  async share(content) {
    if (!navigator.share) return false;
    try {
      await navigator.share({ title: content.title, text: content.message, url: content.url });
      return true;
    } catch {
      // Browsers also reject when the viewer closes the share sheet, so false covers both that and
      // a failure.
      return false;
    }
  },
};
