import { useEffect, useRef } from "react";

/** The value of the previous drawing; undefined at the first one. */
export function usePrevious<Value>(value: Value): Value | undefined {
  const previous = useRef<Value>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
}

export function useIsInitialRender(): boolean {
  const isInitial = useRef(true);
  useEffect(() => {
    isInitial.current = false;
  }, []);
  return isInitial.current;
}
