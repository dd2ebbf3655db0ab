import { useContext, useLayoutEffect } from "react";
import { focusManager } from "./focusManager";
import { scopesOf } from "./focusRules";
import { FocusScopeContext } from "./Touchable";

/** For an area that has nothing to focus: if it gets the focus, the focus moves up to the menu. */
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
