/*
 * Builds the picker's named styles and shares them through a context. getStyles merges the styles
 * of the list and of its items into one record, and getStyleKey makes the name under which a
 * part's style for a given state is looked up.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { toCamelCase } from "@sunvale/foundation/values/text";
import { createContext, useContext } from "react";
import { itemStyles } from "./itemStyles";
import type { ScreenPickerConfiguration } from "./pickerConfiguration";
import { selectorStyles } from "./selectorStyles";
import { createStyleReader, type ScreenPickerStyles } from "./styleReader";

export function getStyles(
  configuration: ScreenPickerConfiguration,
  theme: ConfigurationValues,
  screenStyles: ConfigurationValues,
): ScreenPickerStyles {
  // The screen's own margin comes first, and the theme's stands in when it is empty.
  const marginTop = toNumberWithDefaultZero(
    ifEmptyUseFallback(screenStyles.screen_margin_top, theme.screen_margin_top),
  );
  const reader = createStyleReader(configuration);
  return { ...selectorStyles(reader, marginTop), ...itemStyles(reader) };
}

/** For example "selectedFocusedTextContainer" for "text_container" when it is selected and focused. */
export const getStyleKey = ({
  styleKey,
  focused,
  selected,
}: {
  styleKey: string;
  focused: boolean;
  selected: boolean;
}) =>
  toCamelCase([selected && "selected", focused && "focused", styleKey].filter(Boolean).join("_"));

/**
 * Without a provider a lookup by name gives undefined instead of throwing.
 */
export const StylesContext = createContext<ScreenPickerStyles>({});
export const useScreenPickerStyles = () => useContext(StylesContext);
