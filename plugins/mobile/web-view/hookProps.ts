import type { HookResult } from "@sunvale/foundation/navigation/hookModel";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { skipHookHandler } from "./runOnce";

export interface HookProps {
  callback: (result: HookResult) => void;
  payload: unknown;
  hookPlugin?: unknown;
}

export const getHooksProps = ({
  callback,
  payload,
  hookPlugin,
}: Partial<HookProps>): HookProps | undefined => callback && { callback, payload, hookPlugin };

/**
 * Closes the screen. A hook reports its result instead, and its caller goes back. Before home there is no screen to go
 * back to, so a page that is shown only once leads on to home.
 */
export function leave(
  hook: HookProps | undefined,
  { goBack, inPlaceOfHome }: Pick<Navigator, "goBack" | "inPlaceOfHome">,
): void {
  const success = inPlaceOfHome === "hook" && skipHookHandler.shouldSkipHook;
  if (hook) hook.callback({ success, payload: hook.payload });
  else goBack();
}
