/** A page counts from the side where reading starts, and from the right below zero. */
export const scrollPosition = (fromLeft: number, hidden: number, isRTL: boolean): number =>
  isRTL ? fromLeft - hidden : fromLeft;
