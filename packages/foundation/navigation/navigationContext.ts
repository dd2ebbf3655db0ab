import { createContext, use, useRef } from "react";
import type { Navigator } from "./model";

/** Filled by the navigation provider; null outside of it. */
export const NavigationContext = createContext<Navigator | null>(null);

/**
 * The current navigator. With `memoised` it stays the one of the component's first drawing, so that a component which
 * only needs its functions is not drawn again at each navigation.
 */
export function useNavigation(memoised = false): Navigator {
  const first = useRef<Navigator>(null);
  if (memoised && first.current) return first.current;
  const navigator = use(NavigationContext);
  if (!navigator) throw new Error("The navigator is read outside of the navigation provider");
  first.current ??= navigator;
  return navigator;
}
