import { populateStyles } from "@sunvale/config/values/populate";
import type { ThemeValues } from "./themeContext";

type Fields = Parameters<typeof populateStyles>[0];

/** The module of a theme plugin. */
export interface ThemeDefinition {
  isTheme: true;
  id: string;
  getProps: (configuration?: Record<string, unknown>) => ThemeValues;
}

/** A value for tablets that is stored as null leaves the place to the look of phones. */
const isLeftOut = ([key, value]: [string, unknown]) => key.startsWith("tablet_") && value === null;

/** A theme with the values of a plugin's configuration, and the defaults of its manifest's fields for all others. */
export const createTheme = ({ id, props }: { id: string; props: Fields }): ThemeDefinition => ({
  isTheme: true,
  id,
  getProps: (configuration = {}) => ({
    ...populateStyles(props, configuration),
    ...Object.fromEntries(Object.entries(configuration).filter(isLeftOut)),
  }),
});
