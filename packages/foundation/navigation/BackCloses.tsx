import { useLatest } from "@sunvale/host/useLatest";
import { useCallback } from "react";
import { useBackHandler } from "./hooks";

/** Handles Back while it is drawn, unless a component that was drawn later handles it first. */
export function BackCloses({ close }: { close: (() => void) | undefined }) {
  const latest = useLatest(close);
  useBackHandler(
    useCallback(() => {
      latest.current?.();
      return true;
    }, []),
  );
  return null;
}
