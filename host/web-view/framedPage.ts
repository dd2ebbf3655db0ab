import { getHost } from "../current";
import type { PageViewCommands, PageViewProps } from "./contract";

declare global {
  interface Window {
    /** The object by which pages send messages on a device. */
    ReactNativeWebView?: { postMessage(data: unknown): void };
  }
}

export interface FramedPage extends PageViewCommands {
  open(address: string): void;
  close(): void;
}

type Handlers = Pick<
  PageViewProps,
  | "scriptBeforeContent"
  | "onNavigationState"
  | "onProgress"
  | "onLoadStart"
  | "onLoadEnd"
  | "onError"
  | "onErrorPage"
  | "onMessage"
  | "shouldLoad"
>;

/** The progress to report for each state of a loading page. */
const PROGRESS: Record<DocumentReadyState, number> = {
  loading: 0.3,
  interactive: 0.7,
  complete: 1,
};

const BACK_KEYS = ["Escape", "GoBack", "BrowserBack", "XF86Back"];

/** Shows pages in a frame and reports the events that a device's web view would, as far as their origin allows it. */
export function showInFrame(frame: HTMLIFrameElement, getHandlers: () => Handlers): FramedPage {
  let address = "";
  let isLoading = false;
  let prepared: Document | undefined;
  let nextLook: number | undefined;

  /** The frame's window, if the app may read it. The empty page that a frame starts with does not count. */
  const ownWindow = () => {
    try {
      const opened = frame.contentWindow;
      return opened?.location.href === "about:blank" ? undefined : opened;
    } catch {
      return undefined;
    }
  };

  const tell = () => {
    const opened = ownWindow();
    // If a page of this origin can no longer be read, it has led to another origin, whose address the browser hides.
    const hasLeft = !isLoading && new URL(address).origin === location.origin;
    getHandlers().onNavigationState?.({
      url: opened?.location.href ?? (hasLeft ? "" : address),
      title: opened?.document.title ?? "",
      loading: isLoading,
      canGoBack: opened?.navigation?.canGoBack ?? false,
      canGoForward: opened?.navigation?.canGoForward ?? false,
    });
  };

  const begin = () => {
    if (isLoading) return;
    isLoading = true;
    getHandlers().onLoadStart?.();
    tell();
    look();
  };

  /** No event reports that a new page has begun in the frame, so the frame is checked until the page has loaded. */
  const look = () => {
    const readyState = prepare()?.readyState ?? "loading";
    getHandlers().onProgress?.(PROGRESS[readyState]);
    nextLook = requestAnimationFrame(look);
  };

  const end = () => {
    if (!address) return;
    if (nextLook !== undefined) cancelAnimationFrame(nextLook);
    prepare();
    isLoading = false;
    getHandlers().onProgress?.(1);
    tell();
    const [answer] = ownWindow()?.performance.getEntriesByType("navigation") ?? [];
    if (Number(Reflect.get(Object(answer), "responseStatus")) >= 400) getHandlers().onErrorPage?.();
    getHandlers().onLoadEnd?.();
  };

  /** Gives a new page what it would find on a device; returns the page that the frame shows. */
  const prepare = (): Document | undefined => {
    const opened = ownWindow();
    if (!opened || opened.document === prepared || !opened.document.documentElement) {
      return prepared;
    }
    prepared = opened.document;
    // The last page may have been another site's, whose end no event reports.
    isLoading = true;
    tell();
    opened.ReactNativeWebView = {
      postMessage: (data) => getHandlers().onMessage?.(data, opened.location.href),
    };
    run(prepared, getHandlers().scriptBeforeContent);
    prepared.addEventListener("click", follow);
    prepared.addEventListener("keydown", handBack);
    prepared.addEventListener("touchstart", tellTouch, { passive: true });
    opened.addEventListener("pagehide", begin);
    opened.navigation?.addEventListener("currententrychange", tell);
    return prepared;
  };

  const follow = (event: MouseEvent) => {
    const link = event.composedPath().find(isLink);
    if (!link || link.target === "_blank" || event.defaultPrevented) return;
    const navigationType = getHost().identity.os === "ios" ? "click" : undefined;
    const { shouldLoad } = getHandlers();
    if (shouldLoad?.({ url: link.href, navigationType }) === false) event.preventDefault();
    else address = link.href;
  };

  /** On a device the app also receives touches on a page, so they are repeated on the frame. */
  const tellTouch = ({ changedTouches: [touch] }: TouchEvent) => {
    if (!touch) return;
    const { left, top } = frame.getBoundingClientRect();
    const place = { clientX: left + touch.clientX, clientY: top + touch.clientY };
    const { clientX: pageX, clientY: pageY } = place;
    const told = new Touch({ ...place, identifier: touch.identifier, target: frame, pageX, pageY });
    const tell = (type: string, touches: Touch[]) =>
      frame.dispatchEvent(new TouchEvent(type, { bubbles: true, changedTouches: [told], touches }));
    tell("touchstart", [told]);
    tell("touchend", []);
  };

  frame.addEventListener("load", end);

  return {
    open(next) {
      const href = pageAddress(next, frame.baseURI);
      if (!href) return getHandlers().onError?.(new Error("The address leads to no page"));
      if (href === address || href === ownWindow()?.location.href) return;
      address = href;
      frame.src = href;
      begin();
    },
    close() {
      if (nextLook !== undefined) cancelAnimationFrame(nextLook);
      frame.removeEventListener("load", end);
      ownWindow()?.removeEventListener("pagehide", begin);
    },
    goBack: () => travel(ownWindow()?.navigation, "back"),
    goForward: () => travel(ownWindow()?.navigation, "forward"),
    reload() {
      if (!address) return;
      begin();
      const opened = ownWindow();
      if (opened) opened.location.reload();
      else frame.src = address;
    },
    injectScript(script) {
      if (prepared && prepared === ownWindow()?.document) run(prepared, script);
    },
  };
}

const PAGE_PROTOCOLS = ["http:", "https:", "blob:"];

/** The full address, if a frame may open it. Others, such as "javascript:", would run script in the app's own page. */
function pageAddress(address: string, base: string): string | undefined {
  try {
    const { href, protocol } = new URL(address, base);
    return PAGE_PROTOCOLS.includes(protocol) ? href : undefined;
  } catch {
    return undefined;
  }
}

/** Another window has classes of its own, so `instanceof` would fail. */
const isLink = (target: EventTarget): target is HTMLAnchorElement =>
  Reflect.get(target, "tagName") === "A" && Boolean(Reflect.get(target, "href"));

/** Passes Back to the app instead of the page. */
function handBack(event: KeyboardEvent): void {
  if (!BACK_KEYS.includes(event.key) || event.repeat) return;
  event.preventDefault();
  for (const type of ["keydown", "keyup"]) {
    window.dispatchEvent(new KeyboardEvent(type, { key: event.key }));
  }
}

function run(page: Document, script = ""): void {
  const element = page.createElement("script");
  element.textContent = script;
  page.documentElement.append(element);
  element.remove();
}

function travel(history: Navigation | undefined, way: "back" | "forward"): void {
  const isOpen = way === "back" ? history?.canGoBack : history?.canGoForward;
  if (!history || !isOpen) return;
  const { committed, finished } = history[way]();
  // A navigation that another one overtakes rejects its promises.
  for (const stage of [committed, finished]) stage?.catch(() => {});
}
