import { useLatest } from "@sunvale/host/useLatest";
import { type DependencyList, useLayoutEffect, useState } from "react";
import type { Direction, FocusElement, FocusTarget } from "../model";
import { focusManager } from "./focusManager";

interface InitialFocusOptions {
  initialFocusDirection?: Direction;
  /** Returns to the item that had the focus last. */
  withStateMemory?: boolean;
  refsList?: readonly (FocusElement | null | undefined)[];
}

type Remember = (index: number) => void;

export function useInitialFocus(
  condition: unknown,
  reference: FocusTarget | null | undefined,
  options: InitialFocusOptions & { withStateMemory: true },
): Remember;
export function useInitialFocus(
  condition: unknown,
  reference: FocusTarget | null | undefined,
  options?: InitialFocusOptions,
): Remember | undefined;
/** Takes the focus whenever the condition becomes true or the reference changes. */
export function useInitialFocus(
  condition: unknown,
  reference: FocusTarget | null | undefined,
  { initialFocusDirection, withStateMemory = false, refsList = [] }: InitialFocusOptions = {},
): Remember | undefined {
  const [memory] = useState<{ index: number | null }>({ index: null });
  const remembered = withStateMemory && memory.index !== null ? refsList[memory.index] : null;
  const target = remembered ?? reference;
  const isWanted = Boolean(condition);
  const latest = useLatest({ target, initialFocusDirection });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another remembered item alone moves no focus
  useLayoutEffect(() => {
    if (!isWanted) return;
    const { target: current, ...direction } = latest.current;
    focusManager.setFocus(current, direction);
  }, [isWanted, reference]);

  const [remember] = useState<Remember>(() => (index: number) => {
    memory.index = index;
  });
  return withStateMemory ? remember : undefined;
}

/** An array for the elements of a component's items, which stays the same while the component is drawn. */
export const useFocusRefs = (): (FocusElement | null)[] =>
  useState<(FocusElement | null)[]>(() => [])[0];

/** Calls the effect after layout, each time the dependencies change while the first one is true. */
export function useFocusEffect(effect: () => unknown, dependencies: DependencyList): void {
  useLayoutEffect(() => {
    if (dependencies[0]) effect();
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names them
  }, dependencies);
}
