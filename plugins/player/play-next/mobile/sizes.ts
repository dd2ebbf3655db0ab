import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { coveredEdges } from "../../default-player/frame/safeEdges";

const FULL_BAR = { paddingTop: 20, paddingLeft: 12, paddingRight: 24 };

/** The thumbnail's width, the distances around it, and the padding of the bar above it. */
const SIZES = {
  mobile_inline: {
    width: 128,
    gap: 5,
    bar: { padding: 10 },
    card: { paddingBottom: 30, paddingRight: 24 },
  },
  mobile_full: {
    width: 192,
    gap: 8,
    bar: FULL_BAR,
    card: { paddingBottom: 41, paddingRight: 38 },
  },
  tablet_inline: {
    width: 192,
    gap: 8,
    bar: { paddingTop: 19, paddingLeft: 12, paddingRight: 28 },
    card: { paddingBottom: 38, paddingRight: 26 },
  },
  tablet_full: {
    width: 240,
    gap: 8,
    bar: FULL_BAR,
    card: { paddingBottom: 38, paddingRight: 38 },
  },
};

/** The kind of device and the film's mode, on which sizes and texts depend. */
export function useSetting() {
  const isTablet = useIsTablet();
  const device = isTablet ? "tablet" : "mobile";
  const { visible, mode } = useNavigation().videoModalState;
  // A film outside the modal has a screen of its own, which it fills.
  const isFull = !visible || mode === "FULLSCREEN";
  const name = `${device}_${isFull ? "full" : "inline"}` as const;
  const { width, ...distances } = SIZES[name];
  // The card's own padding keeps it away from the lower edge.
  const edges = coveredEdges(!isFull, isTablet).filter((edge) => edge !== "bottom");
  return { name, isFull, edges, thumbnail: { width, height: (width * 9) / 16 }, ...distances };
}

export type Setting = ReturnType<typeof useSetting>;
