import { createContext, use, useRef } from "react";
import type { Navigator } from "./model";

/** Filled by the navigation provider; null outside of it. */
export const NavigationContext = createContext<Navigator | null>(null);

/**
 * The navigator of now. Memoised, it is the one of the component's first drawing, and a component that
 * only needs its operations is not drawn again when the app navigates.
 */
export function useNavigation(memoised = false): Navigator {
  const first = useRef<Navigator>(null);
  if (memoised && first.current) return first.current;
  const navigator = use(NavigationContext);
  if (!navigator) throw new Error("The navigator is read outside of the navigation provider");
  first.current ??= navigator;
  return navigator;
}
