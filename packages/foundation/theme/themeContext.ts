import { createContext, useContext } from "react";

/** Values by the keys of the theme's fields. These are the ones that the app's own styles use. */
export interface ThemeValues {
  app_background_color?: string;
  component_padding_top?: number | null;
  component_padding_bottom?: number | null;
  loading_spinner_color?: string;
  loading_spinner_size?: "small" | "large" | number;
  [key: string]: unknown;
}

export interface ThemeContextValue {
  themes: Record<string, ThemeValues>;
  selectedThemeId: string;
  setSelectedThemeId: (id: string) => void;
}

/** The theme manager provides the value for the whole app. */
export const ThemeContext = createContext<ThemeContextValue>({
  themes: {},
  selectedThemeId: "",
  setSelectedThemeId: () => {},
});

const NO_VALUES: ThemeValues = {};

/** The values of the selected theme; an empty record if there is no theme with its id. */
export const selectedTheme = ({ themes, selectedThemeId }: ThemeContextValue): ThemeValues =>
  themes[selectedThemeId] ?? NO_VALUES;

export const useTheme = (): ThemeValues => selectedTheme(useContext(ThemeContext));

export function useThemeSelector(): readonly [string, (id: string) => void] {
  const { selectedThemeId, setSelectedThemeId } = useContext(ThemeContext);
  return [selectedThemeId, setSelectedThemeId];
}
