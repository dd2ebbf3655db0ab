import type { HookResult } from "@sunvale/foundation/navigation/hookModel";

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

/** Closes the screen. A hook reports its result instead, and its caller goes back. */
export function leave(hook: HookProps | undefined, goBack: () => void): void {
  if (hook) hook.callback({ success: false, payload: hook.payload });
  else goBack();
}
