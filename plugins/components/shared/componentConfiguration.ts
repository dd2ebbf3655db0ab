import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { useMemo } from "react";
import { boxStyle, themedSize } from "./boxStyle";

type Fields = Parameters<typeof populateConfigurationValues>[0];

/** The part of a component's manifest that describes its configuration. */
export interface ComponentManifest {
  styles: { fields: Fields };
  rules: { fields: Fields };
}

/** A component's styles over its manifest's defaults; the theme stands in for spaces that are not set. */
function parseConfiguration(values: ConfigurationValues, theme: ConfigurationValues) {
  return {
    values,
    box: boxStyle(values, theme),
    gutterVertical: themedSize(values, theme, "component_gutter_vertical"),
    gutterHorizontal: themedSize(values, theme, "component_gutter_horizontal"),
  };
}

export type ComponentConfiguration = ReturnType<typeof parseConfiguration>;

export function useComponentConfiguration(
  { styles }: UIComponentRecord,
  getManifest: () => ComponentManifest,
): ComponentConfiguration {
  const theme = useTheme();
  return useMemo(
    () =>
      parseConfiguration(populateConfigurationValues(getManifest().styles.fields, styles), theme),
    [styles, theme, getManifest],
  );
}
