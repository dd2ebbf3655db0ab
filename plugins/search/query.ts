import { OrvoPipesSearchContext } from "@sunvale/foundation/contexts/pipesContexts";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { useLayoutEffect, useRef } from "react";
import { IDENTIFIER } from "./manifest/manifest";

/** The printable characters of English, Hebrew with its marks of direction, and accented letters. */
const UNTYPEABLE = /[^ -~\u0590-\u05ff\u200e\u200f\u00c0-\u00d6\u00d8-\u00dc\u00e0-\u00fc]/g;

/** Removes characters that the keyboard of Apple TVs inserts by itself. */
export const sanitizeQuery = (value: unknown): string => String(value).replace(UNTYPEABLE, "");

/** The search text, which the whole app shares. */
export function useQuery() {
  const [query, store] = OrvoPipesSearchContext.useOrvoPipesContext();
  const setQuery = (text: string) => store(isTvOSPlatform() ? sanitizeQuery(text) : text);
  return { query, setQuery };
}

type StackEntry = ReturnType<Navigator["getStack"]>[number];

/** In newer layouts the stack's entry has the search screen as `screen`, in older ones as `entry`. */
export const hasSearchScreen = ({ state }: StackEntry): boolean =>
  [state.entry, state.screen].some((opened) => memberOf(opened, "type") === IDENTIFIER);

/** Whether the viewer has opened the search anew, and not come back to it from a result. */
function isOpenedAnew({ getStack, previousAction }: Navigator): boolean {
  const stack = getStack();
  const before = previousAction === "POP" ? stack : stack.slice(0, -1);
  return !before.some(hasSearchScreen);
}

/** Clears the text when the search is opened anew. The old text is not even drawn once. */
export function useWatchSearchContext() {
  const { query, setQuery } = useQuery();
  const navigator = useNavigation(true);
  const isOld = useRef<boolean>(null);
  isOld.current ??= isOpenedAnew(navigator);
  const forget = useRef(() => setQuery(""));
  useLayoutEffect(() => {
    if (isOld.current) forget.current();
    isOld.current = false;
  }, []);
  return { query: isOld.current ? "" : query, setQuery };
}
