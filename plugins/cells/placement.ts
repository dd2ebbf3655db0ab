import { toNumber } from "@sunvale/foundation/values/numbers";
import type { CellValues } from "./cellValues";

type Style = Record<string, unknown>;

const SIDES = ["top", "right", "bottom", "left"] as const;

/** The four values of a spacing: `marginTop` from "<prefix>_margin_top", and so on. */
export function spacing(
  { value }: Pick<CellValues, "value">,
  kind: "margin" | "padding",
  prefix: string,
  convert: (value: unknown) => unknown = (given) => given,
): Style {
  return Object.fromEntries(
    SIDES.map((side) => [
      kind + side.charAt(0).toUpperCase() + side.slice(1),
      convert(value(`${prefix}_${kind}_${side}`)),
    ]),
  );
}

/** Only numbers are valid for corners: a percentage, like any other text, is ignored. */
export const radius = (value: unknown) => toNumber(value);

export function getPositionStyles(
  position: unknown,
  { width, height }: { width: unknown; height: unknown },
  isRTL = false,
): Style {
  switch (position) {
    case "top_left":
      return { top: 0, left: 0 };
    case "top_right":
      return { top: 0, right: 0 };
    case "bottom_left":
      return { bottom: 0, left: 0 };
    case "bottom_right":
      return { bottom: 0, right: 0 };
    case "center": {
      // "left" is the side where reading starts, but a shift always goes to the right.
      const half = Number(width) / 2;
      return {
        top: "50%",
        left: "50%",
        transform: [{ translateX: isRTL ? half : -half }, { translateY: -Number(height) / 2 }],
      };
    }
    default:
      return {};
  }
}

const ALIGNMENTS = new Map([
  ["left", "flex-start"],
  ["right", "flex-end"],
  ["center", "center"],
]);

/** The fallback aligns texts without a setting; cells differ in it. */
export const mapSelfAlignment = (
  alignment: unknown,
  fallback: "center" | "flex-start" = "center",
) => ALIGNMENTS.get(String(alignment)) ?? fallback;
