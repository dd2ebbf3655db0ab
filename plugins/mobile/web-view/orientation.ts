import {
  allowedOrientationsForScreen,
  getOrientation,
  ORIENTATIONS,
} from "@sunvale/foundation/device/orientation";
import { useIsTabletLandscape } from "@sunvale/foundation/device/tablet";
import { asText } from "@sunvale/foundation/values/text";
import { useEffect, useRef } from "react";

/** Has the device held as the page wants it, and afterwards as the app is held: no other screen asks for that. */
export function useScreenOrientation(configured: unknown): void {
  const isLying = useIsTabletLandscape();
  const latest = useRef(isLying);
  latest.current = isLying;
  useEffect(() => {
    const wanted = getOrientation(asText(configured) ?? "");
    if (!wanted) return;
    allowedOrientationsForScreen(wanted);
    return () =>
      allowedOrientationsForScreen(
        latest.current ? ORIENTATIONS.landscapeSensor : ORIENTATIONS.portrait,
      );
  }, [configured]);
}
