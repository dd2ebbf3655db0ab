import { useInsertionEffect, useRef } from "react";

/**
 * The value of the latest drawing that reached the page, for effects and for functions that run later. While a component
 * is drawn, this is still the previous value.
 */
export function useLatest<Value>(value: Value): { readonly current: Value } {
  const latest = useRef(value);
  useInsertionEffect(() => {
    latest.current = value;
  });
  return latest;
}
