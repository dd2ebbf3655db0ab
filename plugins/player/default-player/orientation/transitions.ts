/*
 * Sorts turns of the device by where they start and end, and tells the screen which orientations
 * it may take. The predicates are pure comparisons of orientation numbers, so they can run on each
 * report. The two transit functions act at once on the whole screen.
 */
import {
  allowedOrientationsForScreen,
  isLandscape,
  isPortrait,
  ORIENTATIONS,
  type OrientationChange,
} from "@sunvale/foundation/device/orientation";

export const noop = (): void => {};

/**
 * Tests the condition when the handler is built, not when it runs, so a caller must build it again
 * after the condition changes.
 */
export const skipIf = <Run extends () => void>(condition: boolean, run: Run) =>
  condition ? noop : run;

export const transitToOnlyPortrait = (): void =>
  allowedOrientationsForScreen(ORIENTATIONS.portrait);

export const transitToOnlyLandscape = (): void =>
  allowedOrientationsForScreen(ORIENTATIONS.landscapeSensor);

type Turn = (fromOrientation: number, toOrientation: number) => boolean;

const { unknown, landscapeLeft, landscapeRight, portraitUpsideDown } = ORIENTATIONS;

export const orientationWasChangedFromLandscapeToPortrait: Turn = (from, to) =>
  (isLandscape(from) || from === unknown) && isPortrait(to);

export const orientationWasChangedFromPortraitToLandscape: Turn = (from, to) =>
  (isPortrait(from) || from === unknown) && isLandscape(to);

export const orientationWasChangedFromLandscapeToLandscape: Turn = (from, to) =>
  isLandscape(from) && isLandscape(to);

/**
 * A missing `physicalChange` counts as a turn by the viewer; only an explicit false is refused.
 * With `isPortrait` false, a turn to portrait is refused too.
 */
interface TurnedPlayer extends Partial<Pick<OrientationChange, "physicalChange">> {
  toOrientation: number;
  /** True when the app is used in portrait. */
  isPortrait: boolean;
  docked: boolean;
  skipAllEffects: boolean;
}

/** Full screen follows only turns by the viewer, not those that the app itself has requested. */
export const shouldHandleOrientationChange = ({
  toOrientation,
  isPortrait: isUpright,
  docked,
  physicalChange,
  skipAllEffects,
}: TurnedPlayer): boolean =>
  physicalChange !== false &&
  !docked &&
  !skipAllEffects &&
  toOrientation !== portraitUpsideDown &&
  (isUpright || toOrientation === landscapeLeft || toOrientation === landscapeRight);
