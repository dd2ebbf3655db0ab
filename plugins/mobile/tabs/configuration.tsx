/*
 * Turns the raw settings of a tabs screen into typed values with defaults, and hands them down
 * through a context. A table pairs each key with the function that reads it; both the parser and
 * the configuration's type are derived from that table. The wrapper at the end puts the provider
 * around a component, so that the component and its descendants can call the hook.
 */
import type { ConfigurationValues, LayoutScreen } from "@sunvale/config/formats";
import { asColour, ifEmptyUseFallback, isEmptyOrNil } from "@sunvale/config/values/transforms";
import { asText } from "@sunvale/foundation/values/text";
import { type ComponentType, createContext, type ReactNode, useContext, useState } from "react";

type Cast<Value> = (value: unknown) => Value;

/** Parses a value; the default applies where it is not set or invalid. */
export const castOrDefault =
  <Value, const Default>(cast: Cast<Value>, fallback: Default) =>
  (value: unknown) =>
    isEmptyOrNil(value) ? fallback : ifEmptyUseFallback(cast(value), fallback);

/**
 * Keeps "not set" apart from a real value: null and undefined give undefined. Unlike above, an
 * empty text does reach the cast, so with `Number` it becomes 0.
 */
export const castIfDefined =
  <Value,>(cast: Cast<Value>) =>
  (value: unknown) =>
    value === null || value === undefined ? undefined : ifEmptyUseFallback(cast(value), undefined);

/** A tab's label has keys of its own for each state and system. */
const labelKeys = Object.fromEntries(
  Object.entries({ ios: -0.4, android: 0 }).flatMap(([system, letterSpacing]) =>
    Object.entries({ active: "rgba(0, 125, 255, 1)", default: "rgba(167, 167, 167, 1)" }).flatMap(
      ([state, color]) =>
        Object.entries({
          font_family: castOrDefault(asText, undefined),
          font_size: castOrDefault(Number, 13),
          letter_spacing: castOrDefault(Number, letterSpacing),
          line_height: castOrDefault(Number, 16),
          font_color: castOrDefault(asColour, color),
        }).map(([property, read]) => [`text_label_${state}_${system}_${property}`, read]),
    ),
  ),
);

/**
 * A configured 0 and a missing padding stay distinguishable, which lets the reader of the value
 * choose the substitute.
 */
const padding = castIfDefined(Number);

/**
 * A new setting needs its entry here, since keys outside this table are dropped in parsing. The
 * label names are put together at run time, two systems by two states by five properties, so the
 * type does not know these 20 names.
 */
export const keysMap = {
  target_screen_switch: castOrDefault(Boolean, false),
  target: castOrDefault(String, false),
  display_mode: castOrDefault(String, "fractional"),
  display_mode_tab_width: castOrDefault(Number, 80),
  display_mode_tabs_alignment: castOrDefault(String, "center"),
  ...labelKeys,
  text_label_text_transform: castOrDefault(String, "default"),
  tab_bar_background_color: castOrDefault(asColour, "rgba(255, 255, 255, 1)"),
  tab_bar_elevation: castOrDefault(Number, 4),
  tab_bar_shadow_color: castOrDefault(asColour, "rgba(0, 0, 0, 0.10)"),
  tab_bar_shadow_offset_height: castOrDefault(Number, 4),
  tab_bar_shadow_radius: castOrDefault(Number, 8),
  tab_bar_padding_horizontal: castOrDefault(Number, 0),
  tab_bar_padding_top: castOrDefault(Number, 0),
  tab_bar_padding_bottom: castOrDefault(Number, 0),
  tab_bar_gutter: castOrDefault(Number, 0),
  tab_cell_background_color_default: castOrDefault(asColour, "rgba(255, 255, 255, 0)"),
  tab_cell_background_color_active: castOrDefault(asColour, "rgba(255, 255, 255, 0)"),
  tab_cell_padding_top: castOrDefault(Number, 14),
  tab_cell_padding_right: castOrDefault(Number, 10),
  tab_cell_padding_bottom: castOrDefault(Number, 14),
  tab_cell_padding_left: castOrDefault(Number, 10),
  tab_cell_indicator_height: castOrDefault(Number, 4),
  tab_cell_indicator_color: castOrDefault(asColour, "rgba(0, 125, 255, 1)"),
  sticky_tab_bar: castOrDefault(Boolean, true),
  components_container_background_color: asColour,
  components_container_padding_top: padding,
  components_container_padding_bottom: padding,
  components_container_padding_left: padding,
  components_container_padding_right: padding,
  tablet_theme: castOrDefault(Boolean, false),
  tablet_components_container_padding_top: padding,
  tablet_components_container_padding_bottom: padding,
  tablet_components_container_padding_left: padding,
  tablet_components_container_padding_right: padding,
};

type Keys = typeof keysMap;
/**
 * Each key has the type that its reader returns, so changing a cast or a default changes the type
 * along with it.
 */
export type TabsConfiguration = {
  [Key in keyof Keys]: ReturnType<Keys[Key]>;
} & ConfigurationValues;

export function parseConfiguration({
  styles,
  general,
}: Pick<LayoutScreen, "styles" | "general">): TabsConfiguration {
  // Later spreads win: a key in both records takes its value from `general`. Either record may be
  // undefined, which spreads to nothing.
  const values: ConfigurationValues = { ...styles, ...general };
  // Walks the table and not the stored values, so a key that is not stored still passes through
  // its reader and gets its default.
  return Object.fromEntries(
    Object.entries(keysMap).map(([key, read]) => [key, read(values[key])]),
  ) as TabsConfiguration;
}

/**
 * Without a provider, consumers see the defaults. They are parsed while the module loads, so this
 * line has to stay below the table.
 */
const ConfigurationContext = createContext<TabsConfiguration>(parseConfiguration({}));

export const useConfiguration = () => useContext(ConfigurationContext);

/** Parsed once: the screen keeps the configuration that it was opened with. */
export function ConfigurationProvider({
  screenData,
  children,
}: {
  screenData: LayoutScreen;
  children: ReactNode;
}) {
  // A later `screenData` is ignored for as long as the provider stays mounted; only a new mount
  // parses again.
  const [configuration] = useState(() => parseConfiguration(screenData));
  return <ConfigurationContext value={configuration}>{children}</ConfigurationContext>;
}

/**
 * Call this once, at module level: each call makes a new component type, and React would remount
 * the tree if that happened during a render.
 */
export const withConfigurationProvider = <Props extends { screenData: LayoutScreen }>(
  Component: ComponentType<Props>,
) =>
  function WithConfiguration(props: Props) {
    return (
      <ConfigurationProvider screenData={props.screenData}>
        <Component {...props} />
      </ConfigurationProvider>
    );
  };
