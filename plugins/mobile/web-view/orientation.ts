import {
  allowedOrientationsForScreen,
  getOrientation,
  ORIENTATIONS,
} from "@sunvale/foundation/device/orientation";
import { useIsTabletLandscape } from "@sunvale/foundation/device/tablet";
import { asText } from "@sunvale/foundation/values/text";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";

/**
 * Locks the device to the page's configured orientation. Afterwards it restores the app's own, since other screens
 * do not set one.
 */
export function useScreenOrientation(configured: unknown): void {
  const isLying = useIsTabletLandscape();
  const latest = useLatest(isLying);
  useEffect(() => {
    const wanted = getOrientation(asText(configured) ?? "");
    if (!wanted) return;
    allowedOrientationsForScreen(wanted);
    return () => {
      // Otherwise a tablet that is held upright would turn when the viewer leaves the page.
      if (latest.current && wanted === ORIENTATIONS.all) return;
      allowedOrientationsForScreen(
        latest.current ? ORIENTATIONS.landscapeSensor : ORIENTATIONS.portrait,
      );
    };
  }, [configured]);
}
