/** The scroll offset for a distance from the left side: devices always measure from there. */
export const scrollPosition = (fromLeft: number, _hidden: number, _isRTL: boolean): number =>
  fromLeft;
