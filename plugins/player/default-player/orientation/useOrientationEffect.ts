/*
 * Ties full screen to the orientation in both directions. Turns of the device reach
 * `toggleFullscreen` through useChangeOrientation, while events of the player reach the screen's
 * allowed orientations through usePlayerManager. The outer hook works out from the kind of device
 * whether turns count at all, and the inner one wires up the listeners. The lock is the one piece
 * of state: the player sets it, and it silences turns only.
 */
import { useIsTabletLandscape, useMemoizedIsTablet } from "@sunvale/foundation/device/tablet";
import { usePrevious } from "@sunvale/foundation/hooks/renders";
import { isTV } from "@sunvale/host/platform";
import { useEffect, useState } from "react";
import { noop, skipIf, transitToOnlyLandscape, transitToOnlyPortrait } from "./transitions";
import { useChangeOrientation } from "./useChangeOrientation";
import { usePlayerManager } from "./usePlayerManager";

interface OrientationEffect {
  isTabletPortrait?: boolean;
  docked: boolean;
  disable: boolean;
  toggleFullscreen?: (request: { fullscreen: boolean }) => void;
  isRunningPlayNext?: boolean;
  skipInitialOrientationEffects?: boolean;
}

/**
 * On phones, and tablets in portrait, turning the device enters and leaves full screen, and full screen sets the
 * orientation.
 */
export function useOrientationEffect({
  isTabletPortrait,
  docked,
  disable,
  toggleFullscreen = noop,
  isRunningPlayNext = false,
  skipInitialOrientationEffects = false,
}: OrientationEffect): void {
  const tablet = useMemoizedIsTablet();
  // An unknown tablet status gives false here, as a phone does, but turns are still skipped until
  // the status is known. A tablet with `isTabletPortrait` set gives false as well and then behaves
  // like a phone.
  const orientationShouldBeLandscape = Boolean(tablet && !isTabletPortrait);
  useMobileOrientationEffect({
    toggleFullscreen,
    docked,
    skipAllEffects: isTV() || tablet === undefined || disable || orientationShouldBeLandscape,
    skipInitialOrientationEffects,
    orientationShouldBeLandscape,
    isRunningPlayNext,
  });
}

interface MobileOrientationEffect
  extends Required<Omit<OrientationEffect, "isTabletPortrait" | "disable">> {
  skipAllEffects: boolean;
  orientationShouldBeLandscape: boolean;
}

export function useMobileOrientationEffect({
  toggleFullscreen,
  docked,
  skipAllEffects,
  skipInitialOrientationEffects,
  orientationShouldBeLandscape,
  isRunningPlayNext,
}: MobileOrientationEffect): void {
  // While this is true, useChangeOrientation drops its subscription, so turning the device neither
  // enters nor leaves full screen. The player's own events still set the orientation.
  const [locked, setLocked] = useState(false);
  const isTabletLandscape = useIsTabletLandscape();

  useChangeOrientation({
    isPortrait: !orientationShouldBeLandscape,
    onTransitToPortrait: () => toggleFullscreen({ fullscreen: false }),
    onTransitToLandscape: () => toggleFullscreen({ fullscreen: true }),
    skipAllEffects: skipAllEffects || locked,
    docked,
  });

  // Built anew on each render, so a change of `isTabletLandscape` takes effect with the next
  // event. The same handler serves closing, leaving full screen, the end of a film and docking.
  const restrictToPortrait = skipIf(isTabletLandscape, transitToOnlyPortrait);
  usePlayerManager({
    onClose: restrictToPortrait,
    onFullscreenPlayerWillPresent: skipIf(isTabletLandscape, transitToOnlyLandscape),
    onFullscreenPlayerWillDismiss: restrictToPortrait,
    onEnded: skipIf(isRunningPlayNext, restrictToPortrait),
    toggleLock: (event) => setLocked(event.locked),
  });
  const wasDocked = usePrevious(docked);
  // A link docks a film that fills the screen without leaving full screen first.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the film is docked, not for a new window size
  useEffect(() => {
    // The strict comparison needs a known earlier value of false, so an undefined one requests
    // nothing. Only the step from undocked to docked counts.
    if (docked && wasDocked === false) restrictToPortrait();
  }, [docked]);

  useSetupInitialOrientationForLandscape({
    orientationShouldBePortrait: !orientationShouldBeLandscape,
    skipInitialOrientationEffects,
  });
}

/** Sets the orientation once, from the first props. */
export function useSetupInitialOrientationForLandscape({
  orientationShouldBePortrait,
  skipInitialOrientationEffects,
}: {
  orientationShouldBePortrait: boolean;
  skipInitialOrientationEffects: boolean;
}): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the player opens
  useEffect(() => {
    // A tablet that is not in portrait use starts in landscape unless the caller opts out. Phones
    // request nothing here; they wait for an event or a turn.
    if (!orientationShouldBePortrait && !skipInitialOrientationEffects) transitToOnlyLandscape();
  }, []);
}
