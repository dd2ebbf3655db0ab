/**
 * The scroll offset for a distance from the left side. In right-to-left pages browsers measure from the right, with
 * negative numbers; `hidden` is the length that does not fit.
 */
export const scrollPosition = (fromLeft: number, hidden: number, isRTL: boolean): number =>
  isRTL ? fromLeft - hidden : fromLeft;
