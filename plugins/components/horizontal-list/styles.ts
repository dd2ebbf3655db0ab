import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/manifest/values";
import { toNumber, toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { getPlatform } from "@sunvale/host/platform";
import type { IndicatorConfiguration } from "../shared/Indicator";

export interface TvRailStyles {
  cellWidth: number;
  component: { backgroundColor: string; marginTop: number; marginBottom: number };
  horizontalGutter: number;
  list: {
    backgroundColor: string;
    paddingLeft: number;
    paddingRight: number;
    paddingTop: number;
    paddingBottom: number;
  };
  /** How far a cell that leads the row slides beyond its start. */
  extraOffset: number;
  screen: { width: number };
  indicator: IndicatorConfiguration;
}

/** The rail's layout from its component's styles, and from the theme where they are silent. */
export function horizontalStyles(
  styles: ConfigurationValues = {},
  theme: (key: string) => unknown = () => 0,
): TvRailStyles {
  const size = (key: string, fallback: number) =>
    toNumber(ifEmptyUseFallback(styles[key], fallback)) ?? fallback;
  const themed = (key: string) => size(key, toNumberWithDefaultZero(theme(key)));
  const text = (key: string, fallback: string) => String(ifEmptyUseFallback(styles[key], fallback));
  const dot = (key: string) => `tv_horizontal_indicator_${key}`;
  const backgroundColor = text("component_background_color", "transparent");
  return {
    cellWidth: size("horizontal_list_cell_width", 400),
    component: {
      backgroundColor,
      marginTop: themed("component_margin_top"),
      marginBottom: themed("component_margin_bottom"),
    },
    horizontalGutter: themed("component_gutter_horizontal"),
    list: {
      backgroundColor,
      paddingLeft: themed("component_padding_left"),
      paddingRight: themed("component_padding_right"),
      paddingTop: themed("component_padding_top"),
      paddingBottom: themed("component_padding_bottom"),
    },
    extraOffset: styles.horizontal_list_scaled_switch ? size("horizontal_list_next_offset", 20) : 0,
    screen: { width: 1920 },
    indicator: {
      toggled: Boolean(styles[dot("toggle")]),
      position: text(dot("position"), "below"),
      alignment: text(dot("alignment"), "center"),
      width: size(dot("width"), 16),
      height: size(dot("height"), 16),
      backgroundColorDefault: text(dot("color_default"), "rgba(239, 239, 239, 0.25)"),
      backgroundColorActive: text(dot("color_active"), "rgba(239, 239, 239, 1.0)"),
      borderColorDefault: text(dot("border_color_default"), "transparent"),
      borderColorActive: text(dot("border_color_active"), "transparent"),
      borderWidth: size(dot("border_thickness"), 0),
      borderRadius: size(dot("corner_radius"), 8),
      gutterWidth: size(dot("horizontal_gutter"), 10),
      marginTop: size(dot("margin_top"), 30),
      marginRight: size(dot("margin_right"), 0),
      marginBottom: size(dot("margin_bottom"), 30),
      marginLeft: size(dot("margin_left"), 0),
    },
  };
}

const MENU_ROOM = 200;

/** On Apple TV the first component leaves room in which the focus finds the menu. */
export function getMenuFocusStyles(
  index: number,
  isFirstFlagSet: boolean,
  isSecondFlagSet: boolean,
  anchorPoint: unknown = null,
) {
  const leavesRoom =
    getPlatform() === "tvos" &&
    !isFirstFlagSet &&
    !isSecondFlagSet &&
    index === 0 &&
    Number(anchorPoint) < MENU_ROOM;
  return leavesRoom
    ? { focusable: { marginTop: MENU_ROOM }, container: { marginTop: -MENU_ROOM } }
    : { focusable: {}, container: {} };
}
