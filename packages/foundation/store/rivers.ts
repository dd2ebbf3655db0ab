import type { LayoutFileScreen, LayoutScreen, NavigationRecord } from "@sunvale/config/formats";
import type { Rivers } from "./model";

export const findHomeRiver = (rivers: Rivers): LayoutScreen | undefined =>
  Object.values(rivers).find(({ home }) => home === true);

/** The screens in their order, with the records of their navigations in place of the ids. */
export function withNavigations(
  navigations: readonly NavigationRecord[],
  screens: readonly LayoutFileScreen[],
): LayoutScreen[] {
  const byId = new Map(navigations.map((navigation) => [navigation.id, navigation]));
  return screens.map(({ navigations: references, ...screen }) =>
    references
      ? { ...screen, navigations: references.flatMap(({ id }) => byId.get(id) ?? []) }
      : screen,
  );
}
