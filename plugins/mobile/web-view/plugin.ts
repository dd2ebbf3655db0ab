import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { WebViewScreenProps } from "./model";
import { skipHookHandler } from "./runOnce";

const Component = drawOnDemand<WebViewScreenProps>(async () => {
  const { WebViewScreen } = await import("./WebViewScreen");
  return WebViewScreen;
});

/** The screen itself, with what the hooks' runner asks of it. */
export const webviewScreen = Object.assign(Component, {
  Component,
  presentFullScreen: true,
  isFlowBlocker: () => true,
  skipHook: () => skipHookHandler.shouldSkipHook,
});
