import type { RiverFocusData } from "../model";
import { focusManager } from "./focusManager";

interface Screen {
  screenId: string | undefined;
  isInsideContainer?: boolean;
}

interface FocusRequest {
  screenFocusableGroupId: string;
  screenFocusedOnItem: () => void;
  /** The navigator's last move. */
  previousAction?: string;
  isDeepLink?: boolean;
}

const screens = new Map<string, RiverFocusData | null>();
let hasFocusedFirstScreen = false;

/** A screen inside a container has the flag, whatever its value. */
const screenFocusableGroupId = ({ screenId, isInsideContainer }: Screen) =>
  `RiverFocusableGroup-${screenId}${isInsideContainer === undefined ? "" : "-isInsideContainer"}`;

/**
 * Remembers the focused element of each screen, and decides which screens start on their first element. It is for
 * plugins from outside that place the focus by themselves; `focusTrails.ts` does this for the app's own screens.
 */
export const riverFocusManager = {
  screenFocusableGroupId,

  setScreenFocusableData({
    screenFocusableGroupId: id,
    groupId,
    itemId,
    contentOffsetY,
    componentId,
    itemIndex,
  }: RiverFocusData & { screenFocusableGroupId: string }) {
    screens.set(id, { groupId, itemId, contentOffsetY, componentId, itemIndex });
  },

  screenFocusableData: ({ screenFocusableGroupId: id }: { screenFocusableGroupId: string }) =>
    screens.get(id),

  clearScreenData(screen: Screen) {
    screens.set(screenFocusableGroupId(screen), null);
  },

  clearAllScreensData() {
    screens.clear();
  },

  focusOnSelectedItem({
    screenFocusableGroupId: groupId,
    screenFocusedOnItem,
    previousAction,
    isDeepLink,
  }: FocusRequest) {
    const isFirstScreen = !hasFocusedFirstScreen && screens.size === 0;
    const isForced =
      isFirstScreen || Boolean(screens.get(groupId)) || isDeepLink || previousAction === "PUSH";
    if (!isForced) {
      screenFocusedOnItem();
      return;
    }
    hasFocusedFirstScreen = true;
    focusManager.forceFocusOnInitialFocusable({
      groupId,
      callback: () => screenFocusedOnItem(),
    });
  },
};
