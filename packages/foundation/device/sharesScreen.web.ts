import type { Size } from "./tablet";

/** A page does not know of other apps: its window may have any size. */
export const sharesScreen = (_window: Size): boolean => false;
