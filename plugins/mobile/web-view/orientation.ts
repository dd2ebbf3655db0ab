import {
  allowedOrientationsForScreen,
  getOrientation,
  ORIENTATIONS,
} from "@sunvale/foundation/device/orientation";
import { useIsTabletLandscape } from "@sunvale/foundation/device/tablet";
import { asText } from "@sunvale/foundation/values/text";
import { useEffect, useRef } from "react";

/** Has the device held as the page wants it, and after a page that lies, as the app is held. */
export function useScreenOrientation(configured: unknown): void {
  const isLying = useIsTabletLandscape();
  const latest = useRef(isLying);
  latest.current = isLying;
  useEffect(() => {
    const name = asText(configured);
    const wanted = name && getOrientation(name);
    if (!name || !wanted) return;
    allowedOrientationsForScreen(wanted);
    if (!name.includes("landscape")) return;
    return () =>
      allowedOrientationsForScreen(
        latest.current ? ORIENTATIONS.landscapeSensor : ORIENTATIONS.portrait,
      );
  }, [configured]);
}
