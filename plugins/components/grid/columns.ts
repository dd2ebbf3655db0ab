import type { ConfigurationValues } from "@sunvale/config/formats";
import { isLyingPhone, type Size } from "@sunvale/foundation/device/tablet";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import type { ViewStyle } from "react-native";

const ALIGNMENTS: ViewStyle["justifyContent"][] = ["flex-start", "center", "flex-end"];

/** A whole number of columns, and at least one. */
export const columnsOf = (
  { component_columns }: ConfigurationValues,
  defaultColumns: number,
): number =>
  Math.max(1, Math.floor(toNumberWithDefault(defaultColumns, component_columns) || defaultColumns));

/** A phone on its side has more columns than configured, or a cell would be higher than the screen. */
export const columnsOn = (screen: Size, columns: number): number =>
  isLyingPhone(screen) ? Math.floor((columns * screen.width) / screen.height) : columns;

/** How the cells of a row that is not full are aligned. */
export const alignmentOf = ({ component_horizontal_alignment }: ConfigurationValues) =>
  ALIGNMENTS.find((alignment) => alignment === component_horizontal_alignment) ?? "flex-start";
