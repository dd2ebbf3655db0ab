import type { LayoutScreen } from "@sunvale/config/formats";
import type { Rivers } from "@sunvale/foundation/store/model";

/** Reads one section of a screen's record in the layout. */
export const getRiversProp = <Name extends keyof LayoutScreen>(
  name: Name,
  rivers: Rivers = {},
  screenId = "",
) => Object.values(rivers).find(({ id }) => id === screenId)?.[name] ?? null;

export const getRiverData = (rivers: Rivers | undefined, screenId: string | undefined) => ({
  localizations: getRiversProp("localizations", rivers, screenId),
  styles: getRiversProp("styles", rivers, screenId),
  general: getRiversProp("general", rivers, screenId),
});
