import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { backgroundRefresh, runInBackground } from "./background";
import { getLoginProtocol } from "./protocol";
import type { OAuthProps } from "./screen/OAuth";

/** Signs a device in by a code that the viewer confirms on another one. */
export const signIn = {
  isFlowBlocker: () => true,
  presentFullScreen: true,
  Component: drawOnDemand<OAuthProps>(async () => (await import("./screen/OAuth")).OAuth),
  getLoginProtocol,
  runInBackground,
  isAppStateListener: true,
  listenTo: ["change"],
  async run(nextState: string): Promise<void> {
    if (nextState === "active") await backgroundRefresh();
  },
};
