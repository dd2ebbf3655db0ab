import { getHost } from "@sunvale/host/current";
import { type RefObject, useContext, useLayoutEffect, useRef } from "react";
import { View, type ViewProps } from "react-native";
import { pointAt } from "./pointer";
import { FocusScopeContext } from "./Touchable";

/** Lets a pointer on the view focus and press the focusable around it. */
export function usePointerArea(view: RefObject<View | null>): void {
  const element = useContext(FocusScopeContext)?.element;
  useLayoutEffect(() => {
    if (!element || !view.current) return;
    getHost().pointerTargets?.set(view.current, { takePointer: () => pointAt(element) });
  }, [element, view]);
}

/** The view in which a focusable draws its content. */
export function PointerArea(props: ViewProps) {
  const view = useRef<View>(null);
  usePointerArea(view);
  return <View {...props} ref={view} />;
}
