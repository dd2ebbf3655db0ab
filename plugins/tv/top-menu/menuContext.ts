/*
 * Gives the menu's components their styles through a React context, and the manifest's defaults
 * where no provider is present.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { populateStyles } from "@sunvale/config/values/populate";
import { createContext, useContext, useMemo } from "react";
import { getManifest } from "./manifest";

/** The styles of the menu's navigation, over the manifest's defaults. */
export const resolveMenuStyles = (styles: ConfigurationValues | null | undefined) =>
  populateStyles(getManifest().styles.fields, styles);

export const TopMenuBarContext = createContext<{ styles: ConfigurationValues } | null>(null);

export function useMenuStyles(): ConfigurationValues {
  const value = useContext(TopMenuBarContext);
  // The memo keeps the defaults the same object between renders, so they are not populated again
  // each time.
  return useMemo(() => value?.styles ?? resolveMenuStyles({}), [value]);
}
