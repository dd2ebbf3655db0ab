import type { ReactElement, Ref } from "react";
import type { StyleProp, ViewStyle } from "react-native";

/** What a web view shows, as it reports it. */
export interface PageState {
  url: string;
  title: string;
  loading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
}

/** A page that is about to take the place of the one that is shown. */
export interface PageRequest {
  url: string;
  /** "click" when the viewer followed a link; only Apple's devices report it. */
  navigationType?: string;
}

export interface PageViewCommands {
  goBack(): void;
  goForward(): void;
  reload(): void;
  /** Runs a script in the page that is shown. */
  injectScript(script: string): void;
}

/** A page of the web as a part of a screen. Another address loads another page. */
export interface PageViewProps {
  ref?: Ref<PageViewCommands>;
  source: { uri: string; headers?: Record<string, string> };
  /** Handed to the device as it is, beside the address. */
  headers?: Record<string, string>;
  userAgent?: string;
  /** The page has the app's own cookies. */
  sharedCookies?: boolean;
  /** Films and sounds begin only when the viewer touches them. */
  mediaNeedsGesture?: boolean;
  /** Films play within the page, not in the device's own player. */
  inlineMedia?: boolean;
  allowsFullscreen?: boolean;
  scrollEnabled?: boolean;
  /** Runs in each page before anything of its own. */
  scriptBeforeContent?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  onNavigationState?: (state: PageState) => void;
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
  onLoadStart?: () => void;
  /** The page has loaded; for a page that fails, `onError` is called instead. */
  onLoadEnd?: () => void;
  onError?: (error: unknown) => void;
  /** The device has ended the page. It is loaded again from `source`, which may name another address by then. */
  onEnd?: () => void;
  /** The server has answered with an error; what is shown is its page about that. */
  onErrorPage?: () => void;
  /** Covers a page that failed, until it loads again. A browser shows its own message instead. */
  renderFailure?: (reload: () => void) => ReactElement;
  /**
   * A message, a text or whatever else the device lets through, with the address that it comes from: that of the page
   * or of a frame in it.
   */
  onMessage?: (data: unknown, sender: string) => void;
  /** Called before each page loads; some devices leave out the first. Frames within a page may load anything. */
  shouldLoad?: (request: PageRequest) => boolean;
}
