import type { GradientStop } from "@sunvale/rendering/views/gradient";

/** Darkest at the edges, where texts and bars lie. */
const STOPS = [
  [0, 0.8],
  [0.2, 0.5],
  [0.6, 0.5],
  [1, 0.8],
] as const;

/** A color as "rgba(0, 0, 0, 1)" gives the shade its tone; without one it is black. */
export function shadeStops(color: unknown): GradientStop[] {
  const tone = /^rgba\(([^,]+,[^,]+,[^,]+),[^,]+\)$/.exec(String(color))?.[1] ?? "0,0,0";
  return STOPS.map(([position, alpha]) => ({ position, color: `rgba(${tone}, ${alpha})` }));
}
