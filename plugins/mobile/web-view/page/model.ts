import type { PageState, PageViewCommands } from "@sunvale/host/web-view/contract";
import type { ComponentType, RefObject } from "react";
import type { HookProps } from "../hookProps";

export interface PageProps {
  ref: RefObject<PageViewCommands | null>;
  uri: string;
  /** Sent only to the server of this address, never to another one. */
  headers?: Record<string, string>;
  hooksProps: HookProps | undefined;
  userAgent?: string;
  onNavigationStateChange: (state: PageState) => void;
  onLoadStart?: () => void;
  /** Called when the page did not load, or the server answered with an error page. */
  onFailure?: () => void;
  onLoadEnd?: () => void;
}

export type PageComponent = ComponentType<PageProps>;
