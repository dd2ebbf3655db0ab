import { ALL_EDGES } from "@sunvale/foundation/device/safeArea";
import { isAndroidPlatform } from "@sunvale/host/platform";
import type { Edge } from "react-native-safe-area-context";

interface Frame {
  isTablet: boolean;
  isDocked: boolean;
  isInlineModal: boolean;
}

/** Where the device's own bars and corners may not cover the film. */
export function protectedEdges({ isTablet, isDocked, isInlineModal }: Frame): readonly Edge[] {
  if (isTablet) return isDocked ? ["right", "left"] : ["top"];
  if (isInlineModal && isDocked) return ["bottom"];
  return isInlineModal || !isAndroidPlatform() ? ["top"] : [];
}

/** Where they still may cover what is drawn above the film: an inline one ends where others go on. */
export function coveredEdges(isInline: boolean, isTablet: boolean): readonly Edge[] {
  if (isInline) return ["left", "right"];
  const isFramed = protectedEdges({ isTablet, isDocked: false, isInlineModal: false }).length > 0;
  return isFramed ? ["left", "right", "bottom"] : ALL_EDGES;
}
