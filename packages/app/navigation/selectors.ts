import type { LayoutScreen } from "@sunvale/config/formats";
import type { NavigationStackEntry } from "@sunvale/foundation/navigation/model";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import type { Rivers } from "@sunvale/foundation/store/model";
import { findHomeRiver } from "@sunvale/foundation/store/rivers";
import { createSelector, lruMemoize } from "reselect";

const memoizeLast = { memoize: lruMemoize, argsMemoize: lruMemoize } as const;

interface WithRivers {
  rivers: Rivers;
}

interface WithStack {
  stack: { mainStack: NavigationStackEntry[] } | NavigationStackEntry[];
}

const rivers = (state: WithRivers) => state.rivers;
const pathname = (state: { pathname: string }) => state.pathname;
const mainStack = ({ stack }: WithStack) => (Array.isArray(stack) ? stack : stack.mainStack);

export const isHookRoute = (route: string) => route.includes("/hooks/");

/** Hook screens are on the stack, but the viewer cannot go back to them. */
export const screensOf = (entries: NavigationStackEntry[]) =>
  entries.filter(({ route }) => !isHookRoute(route));

export const homeRiverSelector = createSelector([rivers], findHomeRiver, memoizeLast);

/** The river whose menu is shown: the last of the route that has navigations, else home. */
export const activeRiverSelector = createSelector(
  [pathname, rivers, homeRiverSelector],
  (route, all, home): LayoutScreen | undefined =>
    getPathAttributes({ pathname: route })
      .map(({ screenId }) => all[screenId])
      .reverse()
      .find((river) => river?.navigations) ?? home,
  memoizeLast,
);

export const firstStackEntriesSelector = createSelector(
  [mainStack],
  (entries) => screensOf(entries.slice(0, 1)),
  memoizeLast,
);

export const previousStackEntriesSelector = createSelector(
  [mainStack],
  (entries) => screensOf(entries.slice(0, -1)),
  memoizeLast,
);

export const lastEntrySelector = createSelector(
  [mainStack],
  (entries) => entries.at(-1),
  memoizeLast,
);
