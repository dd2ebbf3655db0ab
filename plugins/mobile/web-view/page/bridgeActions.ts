import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";

type BridgeAction = (payload: unknown) => unknown;

/** What a page can ask the app for and is answered. Any page may: nothing here tells who the viewer is. */
const ACTIONS = new Map<string, BridgeAction>([
  [
    "GET_APP_CONTEXT",
    () => ({ platform: getPlatform(), language: getHost().localeIdentifier.replace("_", "-") }),
  ],
]);

export const resolveBridgeAction = (type: string): BridgeAction =>
  ACTIONS.get(type) ??
  (() => {
    throw new Error(`The app has no bridge action ${type}`);
  });
