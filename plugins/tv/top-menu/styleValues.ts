import { toNumber } from "@sunvale/foundation/values/numbers";
import type { FlexStyle, ViewStyle } from "react-native";

export const asNumber = (value: unknown): number | undefined =>
  value === "" ? undefined : (toNumber(value) ?? undefined);

export const sizeOr = (fallback: number, value: unknown): number => asNumber(value) || fallback;

const ALIGNMENTS = ["center", "flex-start", "flex-end"] as const;

export const asAlignment = (
  value: unknown,
): FlexStyle["alignItems"] & FlexStyle["justifyContent"] =>
  ALIGNMENTS.find((alignment) => alignment === value) ?? "center";

/**
 * Aligns a row of sections by the free space beside it. Where sections are centred inside their row, devices measure a
 * row that is longer than its frame too short, and its last sections stay out of sight.
 */
export function alignedRow(value: unknown): ViewStyle {
  const alignment = asAlignment(value);
  return {
    flexDirection: "row",
    alignItems: "center",
    marginLeft: alignment === "flex-start" ? 0 : "auto",
    marginRight: alignment === "flex-end" ? 0 : "auto",
  };
}
