import { useContext, useLayoutEffect } from "react";
import { focusManager } from "./focusManager";
import { scopesOf } from "./focusRules";
import { FocusScopeContext } from "./Touchable";

/** For an area that stays without anything to focus: a focus that it was given goes up to the menu. */
export function useNothingToFocus(): void {
  const scope = useContext(FocusScopeContext);
  useLayoutEffect(() => {
    const element = [...scopesOf({ scope })].find((outer) => outer.element)?.element;
    const leave = () => {
      if (!element || focusManager.focused !== element) return;
      focusManager.setFocus(element.props.nextFocusUp, { direction: "up" });
    };
    leave();
    return focusManager.subscribe(leave);
  }, [scope]);
}
