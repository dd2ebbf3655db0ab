import { populateConfigurationValues } from "@sunvale/config/values/populate";
import type { ThemeValues } from "./themeContext";

type Fields = Parameters<typeof populateConfigurationValues>[0];

/** The module of a theme plugin. */
export interface ThemeDefinition {
  isTheme: true;
  id: string;
  getProps: (configuration?: Record<string, unknown>) => ThemeValues;
}

/** A theme with the values of a plugin's configuration, and the defaults of its manifest's fields for all others. */
export const createTheme = ({ id, props }: { id: string; props: Fields }): ThemeDefinition => ({
  isTheme: true,
  id,
  getProps: (configuration = {}) => populateConfigurationValues(props, configuration),
});
