import { useContext, useLayoutEffect } from "react";
import type { FocusEntrance } from "../model";
import { focusManager } from "./focusManager";
import { scopesOf } from "./focusRules";
import { FocusScopeContext } from "./Touchable";

const CLOSED: FocusEntrance = { getCandidates: () => [] };

/** For content without anything to focus: keys do not enter it, and a focus that it was given goes up to the menu. */
export function useNothingToFocus(): void {
  const scope = useContext(FocusScopeContext);
  useLayoutEffect(() => {
    const holder = [...scopesOf({ scope })].find(({ addEntrance }) => addEntrance);
    const element = holder?.element;
    if (!element) return;
    const leave = () => {
      const { nextFocusUp } = element.props;
      if (focusManager.focused === element) focusManager.setFocus(nextFocusUp, { direction: "up" });
    };
    const removeEntrance = holder.addEntrance?.(CLOSED);
    const unsubscribe = focusManager.subscribe(leave);
    leave();
    return () => {
      unsubscribe();
      removeEntrance?.();
    };
  }, [scope]);
}
