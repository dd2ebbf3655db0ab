import type { PageState, PageViewCommands } from "@sunvale/host/web-view/contract";
import { createContext } from "react";
import type { HookProps } from "./hookProps";

export interface WebViewScreenProps extends Partial<HookProps> {
  /** An entry that is a link, or the screen of the layout. */
  screenData?: unknown;
}

export interface WebViewContextValue {
  title: string;
  uri: string;
  isLoading: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
  goBack: () => void;
  goForward: () => void;
  reload: () => void;
}

const nothing = () => {};

/** The shown page, and the commands that the bar's buttons run on it. */
export const WebViewContext = createContext<WebViewContextValue>({
  title: "",
  uri: "",
  isLoading: true,
  canGoBack: false,
  canGoForward: false,
  goBack: nothing,
  goForward: nothing,
  reload: nothing,
});

export const NO_PAGE: PageState = {
  url: "",
  title: "",
  loading: true,
  canGoBack: false,
  canGoForward: false,
};

export const toContextValue = (
  { url: uri, loading: isLoading, title, canGoBack, canGoForward }: PageState,
  getPage: () => PageViewCommands | null,
): WebViewContextValue => ({
  title,
  uri,
  isLoading,
  canGoBack,
  canGoForward,
  goBack: () => getPage()?.goBack(),
  goForward: () => getPage()?.goForward(),
  reload: () => getPage()?.reload(),
});
