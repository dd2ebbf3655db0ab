import type { UIComponentRecord } from "@sunvale/config/formats";
import { applyTransform } from "@sunvale/config/values/transforms";
import { useCallback, useState } from "react";

/** Hides a group while the focus is below it, if its rules ask for that. */
export function useFadeOutWhenBlurred({ rules }: UIComponentRecord, settings = { duration: 300 }) {
  const [isVisible, setIsVisible] = useState(true);
  const fades = Boolean(applyTransform("switch")(rules?.fade_out_when_blurred));
  const willReceiveFocus = useCallback(() => setIsVisible(true), []);
  const hasLostFocus = useCallback(
    (_group: unknown, direction: { value?: string } | undefined) => {
      if (fades && direction?.value === "down") setIsVisible(false);
    },
    [fades],
  );
  return { ...settings, opacity: isVisible ? 1 : 0, willReceiveFocus, hasLostFocus };
}
