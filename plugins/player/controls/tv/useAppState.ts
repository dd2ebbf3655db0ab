/*
 * Lets a component follow the state of the app as the host reports it.
 */
import type { AppStateName } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { useSyncExternalStore } from "react";

/**
 * Kept outside the hook so that its identity is stable; React would otherwise subscribe again on
 * every render.
 */
const follow = (onChange: () => void) => getHost().appState.subscribe(onChange);

export function useAppState(asksIfActive: true): boolean;
export function useAppState(asksIfActive?: false): AppStateName;
/** The state of the app, or only whether it is active. */
export function useAppState(asksIfActive = false): boolean | AppStateName {
  return useSyncExternalStore(follow, () => {
    const { current } = getHost().appState;
    return asksIfActive ? current === "active" : current;
  });
}
