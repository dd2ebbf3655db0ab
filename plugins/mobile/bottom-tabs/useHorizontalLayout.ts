import {
  useOrientation as useWindowOrientation,
  useDimensions as useWindowSize,
} from "@sunvale/foundation/device/dimensions";

interface Measurements {
  useOrientation?: typeof useWindowOrientation;
  useDimensions?: () => Pick<ReturnType<typeof useWindowSize>, "deviceInfo">;
}

/** Whether there is room for a label beside its icon: on a tablet in landscape. */
export function useHorizontalLayout({
  useOrientation = useWindowOrientation,
  useDimensions = useWindowSize,
}: Measurements = {}): boolean {
  const { isTablet } = useDimensions().deviceInfo;
  return useOrientation() === "landscape" && isTablet;
}
