import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";

type BridgeAction = (payload: unknown) => unknown;

/**
 * The requests that pages get an answer to. Any page can send them, so no answer contains anything about the viewer.
 */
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
