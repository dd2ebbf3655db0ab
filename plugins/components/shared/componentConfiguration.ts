import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/manifest/populate";
import { ifEmptyUseFallback } from "@sunvale/config/manifest/values";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { useMemo } from "react";
import type { ViewStyle } from "react-native";

type Fields = Parameters<typeof populateConfigurationValues>[0];

/** What a component's manifest says of its configuration. */
export interface ComponentManifest {
  identifier: string;
  styles: { fields: Fields };
  rules: { fields: Fields };
}

export interface ComponentConfiguration extends ConfigurationValues {
  component_margin_top: number;
  component_margin_bottom: number;
  component_padding_top: number;
  component_padding_bottom: number;
  component_padding_left: number;
  component_padding_right: number;
  component_gutter_vertical: number;
  component_gutter_horizontal: number;
  component_background_color: string | undefined;
}

/** A component's styles over its manifest's defaults; the theme stands in for spacing that is not set. */
export function parseConfiguration(
  fields: Fields,
  { styles, theme = {} }: { styles?: ConfigurationValues | null; theme?: ConfigurationValues },
): ComponentConfiguration {
  const values = populateConfigurationValues(fields, styles ?? {});
  const themed = (key: string) => ifEmptyUseFallback(values[key], theme[key]);
  const space = (name: string) => toNumberWithDefaultZero(themed(`component_${name}`));
  const background = values.component_background_color;
  return {
    ...values,
    component_margin_top: space("margin_top"),
    component_margin_bottom: space("margin_bottom"),
    component_padding_top: space("padding_top"),
    component_padding_bottom: space("padding_bottom"),
    component_padding_left: space("padding_left"),
    component_padding_right: space("padding_right"),
    component_gutter_vertical: space("gutter_vertical"),
    component_gutter_horizontal: space("gutter_horizontal"),
    component_anchor_point_y: themed("component_anchor_point_y"),
    component_background_color: typeof background === "string" ? background : undefined,
  };
}

/** The box that a component draws itself in. */
export const boxStyle = (configuration: ComponentConfiguration): ViewStyle => ({
  marginTop: configuration.component_margin_top,
  marginBottom: configuration.component_margin_bottom,
  paddingTop: configuration.component_padding_top,
  paddingBottom: configuration.component_padding_bottom,
  paddingLeft: configuration.component_padding_left,
  paddingRight: configuration.component_padding_right,
  backgroundColor: configuration.component_background_color,
});

/** A component's configuration, worked out anew only for other styles or another theme. */
export function useComponentConfiguration(
  { styles }: UIComponentRecord,
  getManifest: () => ComponentManifest,
): ComponentConfiguration {
  const theme = useTheme();
  return useMemo(
    () => parseConfiguration(getManifest().styles.fields, { styles, theme }),
    [styles, theme, getManifest],
  );
}
