import { isTvOSPlatform } from "@sunvale/host/platform";

const MENU_ROOM = 200;

/**
 * On Apple TV the first component leaves room at its top, through which the focus reaches the menu. This is for
 * components from outside; the app's own need no such room.
 */
export function getMenuFocusStyles(
  index: number,
  isFirstFlagSet: boolean,
  isSecondFlagSet: boolean,
  anchorPoint: unknown = null,
) {
  const leavesRoom =
    isTvOSPlatform() &&
    !isFirstFlagSet &&
    !isSecondFlagSet &&
    index === 0 &&
    Number(anchorPoint) < MENU_ROOM;
  return leavesRoom
    ? { focusable: { marginTop: MENU_ROOM }, container: { marginTop: -MENU_ROOM } }
    : { focusable: {}, container: {} };
}
