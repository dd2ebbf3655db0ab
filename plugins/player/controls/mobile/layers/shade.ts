import type { GradientStop } from "@sunvale/rendering/views/gradient";

/** Darkest at the top and bottom, where the texts and bars are. */
const STOPS = [
  [0, 0.8],
  [0.2, 0.5],
  [0.6, 0.5],
  [1, 0.8],
] as const;

/** The shade in the given colour, such as "rgba(0, 0, 0, 1)"; black without one. */
export function shadeStops(color: unknown): GradientStop[] {
  const tone = /^rgba\(([^,]+,[^,]+,[^,]+),[^,]+\)$/.exec(String(color))?.[1] ?? "0,0,0";
  return STOPS.map(([position, alpha]) => ({ position, color: `rgba(${tone}, ${alpha})` }));
}
