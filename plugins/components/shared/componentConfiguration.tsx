/*
 * Turns a component's styles into one configuration and hands it to whatever the component draws.
 * The styles are laid over the manifest's defaults, spacing falls back to the theme and becomes
 * numbers, and the result travels through a React context. The context, its hook and its wrapper
 * are made together for one manifest, so they have to be used as a set.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/manifest/populate";
import { ifEmptyUseFallback } from "@sunvale/config/manifest/values";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { type ComponentType, createContext, type ReactNode, useContext, useMemo } from "react";
import type { ViewStyle } from "react-native";

type Fields = Parameters<typeof populateConfigurationValues>[0];

/** What a component's manifest says of its configuration. */
export interface ComponentManifest {
  identifier: string;
  styles: { fields: Fields };
  rules: { fields: Fields };
}

/** The space around and between what a component draws. */
export interface ComponentSpacing {
  component_margin_top: number;
  component_margin_bottom: number;
  component_padding_top: number;
  component_padding_bottom: number;
  component_padding_left: number;
  component_padding_right: number;
  component_gutter_vertical: number;
  component_gutter_horizontal: number;
}

/**
 * The raw values stay available under their own keys, while the keys named here have a settled
 * type.
 */
export type ComponentConfiguration = ConfigurationValues &
  ComponentSpacing & {
    component_anchor_point_y: unknown;
    component_background_color: string | undefined;
  };

/**
 * The check proves that these names are keys of ComponentSpacing, not that the list is complete. A
 * key added to the interface has to be added here too, because the cast in parseConfiguration
 * would hide its absence.
 */
const SPACING = [
  "component_margin_top",
  "component_margin_bottom",
  "component_padding_top",
  "component_padding_bottom",
  "component_padding_left",
  "component_padding_right",
  "component_gutter_vertical",
  "component_gutter_horizontal",
] as const satisfies (keyof ComponentSpacing)[];

/** A component's styles over its manifest's defaults; the theme stands in for spacing that is not set. */
export function parseConfiguration(
  fields: Fields,
  { styles, theme = {} }: { styles?: ConfigurationValues | null; theme?: ConfigurationValues },
): ComponentConfiguration {
  // Styles that are null or left out count as empty, which leaves the manifest's defaults.
  const values = populateConfigurationValues(fields, styles ?? {});
  // The theme is asked by the same key, and only after the defaults have been filled in.
  const themed = (key: string) => ifEmptyUseFallback(values[key], theme[key]);
  const spacing = Object.fromEntries(
    SPACING.map((key) => [key, toNumberWithDefaultZero(themed(key))]),
  ) as unknown as ComponentSpacing;
  // The background has no fallback to the theme; a value that is not a string becomes undefined.
  const background = values.component_background_color;
  // The order matters: the spacing has to follow the raw values, or the unconverted ones would
  // replace the numbers.
  return {
    ...values,
    ...spacing,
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

/** A component's own configuration, for everything that it draws. */
export function createConfigurationContext(getManifest: () => ComponentManifest) {
  // Null tells the hook that no provider stands above it.
  const ConfigurationContext = createContext<ComponentConfiguration | null>(null);

  function useConfiguration(): ComponentConfiguration {
    const value = useContext(ConfigurationContext);
    // Outside a provider the manifest's defaults apply, without styles or theme. The manifest is
    // fetched during rendering, not when the context is created.
    return useMemo(() => value ?? parseConfiguration(getManifest().styles.fields, {}), [value]);
  }

  function ConfigurationContextProvider({
    component,
    children,
  }: Pick<UIComponentProps, "component"> & { children?: ReactNode }) {
    const theme = useTheme();
    const { styles } = component;
    // The same object is kept until the styles or the theme change; a new one on each render would
    // make all readers of the context render again.
    const value = useMemo(
      () => parseConfiguration(getManifest().styles.fields, { styles, theme }),
      [styles, theme],
    );
    return <ConfigurationContext value={value}>{children}</ConfigurationContext>;
  }

  // Each call makes a new component type, so call it once, outside rendering. A call during
  // rendering would make React mount the component afresh and lose its state.
  const withConfigurationContextProvider = (Component: ComponentType<UIComponentProps>) =>
    function WithConfiguration(props: UIComponentProps) {
      return (
        <ConfigurationContextProvider component={props.component}>
          <Component {...props} />
        </ConfigurationContextProvider>
      );
    };

  return { ConfigurationContext, useConfiguration, withConfigurationContextProvider };
}
