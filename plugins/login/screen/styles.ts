import type { ConfigurationValues } from "@sunvale/config/formats";
import { populateStyles } from "@sunvale/config/values/populate";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { isTV } from "@sunvale/host/platform";
import type { TextStyle } from "react-native";
import { readTextStyle } from "../../shared/textStyle";
import { STYLES } from "../manifest";
import { fieldColors } from "./fieldStyles";

export type ScreenStyles = Readonly<ConfigurationValues>;

export function prepareStyles(values: unknown): ScreenStyles {
  const styles = populateStyles(STYLES, values);
  return { ...styles, import_parent_lock: getBoolFromConfigValue(styles.import_parent_lock) };
}

let styles: ScreenStyles | undefined;

/** Parsed once: all screens of the plugin use the styles of the first one. */
export function getStyles(values: unknown): ScreenStyles {
  styles ??= prepareStyles(values);
  return styles;
}

/** Sizes are given for televisions; a phone's screen is less than half as wide. */
export const scaled = (size: number): number => (isTV() ? size : Math.round(size * 0.45));

export function mapKeyToStyle(prefix: string, values: ScreenStyles): TextStyle {
  const style = readTextStyle("signIn", prefix, (key) => values[key]);
  const text = style.fontSize ? { ...style, fontSize: scaled(style.fontSize) } : style;
  return prefix.includes("input") ? { ...text, ...fieldColors(prefix, values) } : text;
}
