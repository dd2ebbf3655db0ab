import type { LayoutScreen } from "@sunvale/config/formats";
import { memoise } from "@sunvale/config/values/memoise";
import { ownMember } from "@sunvale/config/values/ownMember";
import type { NavigationStackEntry } from "@sunvale/foundation/navigation/model";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import type { Rivers } from "@sunvale/foundation/store/model";
import { findHomeRiver } from "@sunvale/foundation/store/rivers";

interface WithRivers {
  rivers: Rivers;
}

interface WithStack {
  stack: { mainStack: NavigationStackEntry[] } | NavigationStackEntry[];
}

const mainStack = ({ stack }: WithStack) => (Array.isArray(stack) ? stack : stack.mainStack);

export const isHookRoute = (route: string) => route.includes("/hooks/");

/** Hook screens are on the stack, but the viewer cannot go back to them. */
export const screensOf = (entries: NavigationStackEntry[]) =>
  entries.filter(({ route }) => !isHookRoute(route));

const findHome = memoise(findHomeRiver);
export const homeRiverSelector = ({ rivers }: WithRivers) => findHome(rivers);

/** The river whose menu is shown: the last of the route that has navigations, else home. */
export const activeRiverSelector = ({
  pathname,
  rivers,
}: WithRivers & { pathname: string }): LayoutScreen | undefined =>
  getPathAttributes({ pathname })
    .map(({ screenId }) => ownMember(rivers, screenId))
    .reverse()
    .find((river) => river?.navigations) ?? findHome(rivers);

const firstOf = memoise((entries: NavigationStackEntry[]) => screensOf(entries.slice(0, 1)));
export const firstStackEntriesSelector = (state: WithStack) => firstOf(mainStack(state));

const previousOf = memoise((entries: NavigationStackEntry[]) => screensOf(entries.slice(0, -1)));
export const previousStackEntriesSelector = (state: WithStack) => previousOf(mainStack(state));

export const lastEntrySelector = (state: WithStack) => mainStack(state).at(-1);
