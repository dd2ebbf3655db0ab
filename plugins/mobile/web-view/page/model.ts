import type { PageState, PageViewCommands } from "@sunvale/host/web-view/contract";
import type { ComponentType, RefObject } from "react";
import type { HookProps } from "../hookProps";

export interface PageProps {
  ref: RefObject<PageViewCommands | null>;
  uri: string;
  /** Meant for the server of this address, and for no other. */
  headers?: Record<string, string>;
  hooksProps: HookProps | undefined;
  userAgent?: string;
  onNavigationStateChange: (state: PageState) => void;
  onLoadStart?: () => void;
  /** No page has come, or only one that tells of an error. */
  onFailure?: () => void;
  onLoadEnd?: () => void;
}

export type PageComponent = ComponentType<PageProps>;
