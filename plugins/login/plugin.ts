import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import { registerTokenRenewal } from "@sunvale/foundation/pipes/tokenRenewal";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { onDemand } from "@sunvale/foundation/plugins/onDemand";
import { localStorage } from "@sunvale/foundation/storage/storage";
import type { LoginHookConfiguration } from "../plugin-utils/loginHook";
import { AuthDataKeys } from "./authDataKeys";
import { PLUGIN_ID } from "./identity";
import type { GetLoginProtocol } from "./model";
import type { OAuthProps } from "./screen/OAuth";

const loadOperations = onDemand(() => import("./operations"), "film");

const getLoginProtocol: GetLoginProtocol = async (parameters) =>
  (await loadOperations()).getLoginProtocol(parameters);

async function runInBackground(
  item: unknown,
  callback: (result: HookResult) => void,
  configuration: LoginHookConfiguration | null | undefined,
  presentUI: () => void,
): Promise<void> {
  const operations = await loadOperations().catch(() => undefined);
  // The screen needs the same code, so it reports that the code is missing.
  if (operations) await operations.runInBackground(item, callback, configuration, presentUI);
  else presentUI();
}

// Without a viewer who is signed in, home need not load the code.
const isSignedIn = async () =>
  Boolean(await localStorage.getItem(AuthDataKeys.access_token, PLUGIN_ID));

/**
 * Renews the viewer's tokens if they are due. Returns false if the server refuses, or the viewer has left the app; they
 * stay signed in, since their film may be playing. Fails if it may succeed later.
 */
export const renewTokens = async (): Promise<boolean> =>
  (await isSignedIn()) && (await loadOperations()).renewTokens();

registerTokenRenewal(renewTokens);

/** The date from which on the viewer's token has to be renewed, in milliseconds. */
export const endOfToken = async (): Promise<number> =>
  1000 *
  (1 + Number(await localStorage.getItem(AuthDataKeys.refresh_date_unix_timestamp, PLUGIN_ID)));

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
    if (nextState === "active" && (await isSignedIn())) {
      await (await loadOperations()).backgroundRefresh();
    }
  },
};
