import { toNumber } from "@sunvale/foundation/values/numbers";
import type { FlexStyle } from "react-native";

export const asNumber = (value: unknown): number | undefined =>
  value === "" ? undefined : (toNumber(value) ?? undefined);

export const sizeOr = (fallback: number, value: unknown): number => asNumber(value) || fallback;

const ALIGNMENTS = ["center", "flex-start", "flex-end"] as const;

export const asAlignment = (
  value: unknown,
): FlexStyle["alignItems"] & FlexStyle["justifyContent"] =>
  ALIGNMENTS.find((alignment) => alignment === value) ?? "center";
