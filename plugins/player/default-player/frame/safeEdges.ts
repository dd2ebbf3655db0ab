import { ALL_EDGES } from "@sunvale/foundation/device/safeArea";
import { isAndroidPlatform } from "@sunvale/host/platform";
import type { Edge } from "react-native-safe-area-context";

interface Frame {
  isTablet: boolean;
  isDocked: boolean;
  isInlineModal: boolean;
}

/** The edges at which the film is kept clear of system bars and rounded corners. */
export function protectedEdges({ isTablet, isDocked, isInlineModal }: Frame): readonly Edge[] {
  if (isTablet) return isDocked ? ["right", "left"] : ["top"];
  if (isInlineModal && isDocked) return ["bottom"];
  return isInlineModal || !isAndroidPlatform() ? ["top"] : [];
}

/**
 * The edges at which they may still cover the controls above the film. An inline film does not reach the top and
 * bottom of the screen.
 */
export function coveredEdges(isInline: boolean, isTablet: boolean): readonly Edge[] {
  if (isInline) return ["left", "right"];
  const isFramed = protectedEdges({ isTablet, isDocked: false, isInlineModal: false }).length > 0;
  return isFramed ? ["left", "right", "bottom"] : ALL_EDGES;
}
