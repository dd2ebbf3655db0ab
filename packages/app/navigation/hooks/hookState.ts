/** How far the hooks of the latest navigation are. */
export type HookState =
  | { stage: "idle" }
  /** One works, while the viewer sees what was there before. */
  | { stage: "unseen"; leadsHome: boolean }
  | { stage: "shown"; leadsHome: boolean; isModal: boolean }
  /** One refused and asked for another screen, which is about to take the place of its own. */
  | { stage: "replaced"; leadsHome: boolean }
  /** There is no home, or its hooks do not let it open, and no other screen is there to show. */
  | { stage: "homeUnavailable" };

export type HookStep =
  | { type: "start"; leadsHome: boolean }
  | { type: "show"; isModal: boolean }
  | { type: "pass" }
  | { type: "refuse"; hasScreen: boolean; isRequested: boolean }
  /** The screen opens, or nobody waits for it any more. */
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
      // Going home would run the same hooks again, and so without end.
      return leadsHome && !step.hasScreen ? HOME_UNAVAILABLE : IDLE;
  }
}
