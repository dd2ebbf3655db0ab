import { useCallback, useRef } from "react";
import { useBackHandler } from "./hooks";

/** Takes Back for as long as it is drawn. What is drawn after it is asked first what Back means. */
export function BackCloses({ close }: { close: (() => void) | undefined }) {
  const latest = useRef(close);
  latest.current = close;
  useBackHandler(
    useCallback(() => {
      latest.current?.();
      return true;
    }, []),
  );
  return null;
}
