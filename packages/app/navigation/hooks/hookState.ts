/** The progress of the latest navigation's hooks. */
export type HookState =
  | { stage: "idle" }
  /** A hook works in the background; the viewer still sees the previous screen. */
  | { stage: "unseen"; leadsHome: boolean }
  | { stage: "shown"; leadsHome: boolean; isModal: boolean }
  /** A hook refused and asked for another screen, which will replace the hook's own. */
  | { stage: "replaced"; leadsHome: boolean }
  /** There is no home or its hooks refused, and there is no other screen to show. */
  | { stage: "homeUnavailable" };

export type HookStep =
  | { type: "start"; leadsHome: boolean }
  | { type: "show"; isModal: boolean }
  | { type: "pass" }
  | { type: "refuse"; hasScreen: boolean; isRequested: boolean }
  /** The screen opens, or is no longer wanted. */
  | { type: "end" }
  | { type: "missHome" };

export const IDLE: HookState = { stage: "idle" };
const HOME_UNAVAILABLE: HookState = { stage: "homeUnavailable" };

export function nextHookState(state: HookState, step: HookStep): HookState {
  if (step.type === "start") return { stage: "unseen", leadsHome: step.leadsHome };
  if (step.type === "end") return IDLE;
  if (step.type === "missHome") return HOME_UNAVAILABLE;
  if (!("leadsHome" in state)) return state;

  const { leadsHome } = state;
  switch (step.type) {
    case "show":
      return { stage: "shown", leadsHome, isModal: step.isModal };
    case "pass":
      return { stage: "unseen", leadsHome };
    case "refuse":
      if (step.isRequested) return { stage: "replaced", leadsHome };
      // Going home would run the same hooks again, without end.
      return leadsHome && !step.hasScreen ? HOME_UNAVAILABLE : IDLE;
  }
}
