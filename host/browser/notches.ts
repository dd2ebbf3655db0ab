/** Pixels. Some wheels report each notch as one step of about this size, others as many small steps. */
const NOTCH = 120;

/** Pixels. A step of this size is a whole notch. */
const LARGE = 40;

/** Milliseconds. Steps further apart than this belong to different notches. */
const PAUSE = 200;

/** Returns a function that tells for each step of a wheel whether a notch begins with it. */
export function createNotches() {
  let last = Number.NEGATIVE_INFINITY;
  /** The pixels by which the wheel has yet to turn until the next notch. */
  let left = 0;

  return ({ deltaY, deltaMode, timeStamp }: WheelEvent): boolean => {
    const size = deltaMode === WheelEvent.DOM_DELTA_PIXEL ? Math.abs(deltaY) : NOTCH;
    const goesOn = size < LARGE && size <= left && timeStamp - last < PAUSE;
    last = timeStamp;
    left = (goesOn ? left : NOTCH) - size;
    return !goesOn;
  };
}
