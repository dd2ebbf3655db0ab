/** What a row of tabs that shows this many points from its left side is told; so many do not fit. */
export const scrollPosition = (fromLeft: number, _hidden: number, _isRTL: boolean): number =>
  fromLeft;
