import { populateConfigurationValues } from "@sunvale/config/values/populate";
import type { ThemeValues } from "./themeContext";

type Fields = Parameters<typeof populateConfigurationValues>[0];

/** What a theme plugin's module is. */
export interface ThemeDefinition {
  isTheme: true;
  id: string;
  getProps: (configuration?: Record<string, unknown>) => ThemeValues;
}

/** A theme with the values of a plugin's configuration over the defaults of its manifest's fields. */
export const createTheme = ({ id, props }: { id: string; props: Fields }): ThemeDefinition => ({
  isTheme: true,
  id,
  getProps: (configuration = {}) => populateConfigurationValues(props, configuration),
});
