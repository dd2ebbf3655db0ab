import { toNumber } from "@sunvale/foundation/values/numbers";
import { isWeb } from "@sunvale/host/platform";
import type { CellState } from "@sunvale/rendering/model";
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

/** A corner given as a percentage, or as any other text, is no number. */
export const radius = (value: unknown) => toNumber(value);

export const ifElseFocused = <Value>(state: CellState, focused: Value, normal: Value) =>
  state === "focused" ? focused : normal;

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
    case "center":
      return {
        top: "50%",
        [isRTL ? "right" : "left"]: "50%",
        transform: [{ translateX: -Number(width) / 2 }, { translateY: -Number(height) / 2 }],
      };
    default:
      return {};
  }
}

const ALIGNMENTS = new Map([
  ["left", "flex-start"],
  ["right", "flex-end"],
  ["center", "center"],
]);

/** Cells differ in where a text without an alignment goes. */
export const mapSelfAlignment = (
  alignment: unknown,
  fallback: "center" | "flex-start" = "center",
) => ALIGNMENTS.get(String(alignment)) ?? fallback;

/** Thinner letters on the web family's dark screens. */
export const withAntialiasing = (): Style =>
  isWeb() ? { WebkitFontSmoothing: "antialiased", MozOsxFontSmoothing: "grayscale" } : {};

export const getTextTransform = (transform: unknown): unknown => {
  const name = typeof transform === "string" ? transform.toLowerCase() : "";
  return name === "" || name === "default" ? "none" : transform;
};
