import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { WebViewScreenProps } from "./model";
import { skipHookHandler } from "./runOnce";

export const webviewScreen = {
  Component: drawOnDemand<WebViewScreenProps>(async () => {
    const { WebViewScreen } = await import("./WebViewScreen");
    return WebViewScreen;
  }),
  presentFullScreen: true,
  isFlowBlocker: () => true,
  skipHook: () => skipHookHandler.shouldSkipHook,
};
