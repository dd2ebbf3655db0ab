import type { HookResult } from "@sunvale/foundation/navigation/hookModel";

/** What the screen has when it stands before another one. */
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

/** Leaves the screen. Whoever waits for a hook's answer gets one, and goes back by itself. */
export function leave(hook: HookProps | undefined, goBack: () => void): void {
  if (hook) hook.callback({ success: false, payload: hook.payload });
  else goBack();
}
