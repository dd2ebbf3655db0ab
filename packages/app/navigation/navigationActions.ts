import type { LayoutScreen } from "@sunvale/config/formats";
import type {
  NavigationItem,
  NavigationOptions,
  ScreenState,
  TargetScreen,
} from "@sunvale/foundation/navigation/model";
import { routePair } from "@sunvale/foundation/navigation/routes";
import { createUUID } from "@sunvale/foundation/values/uuid";

export const ACTIONS = {
  PUSH: "PUSH",
  REPLACE: "REPLACE",
  BACK: "POP",
  REPLACE_TOP: "REPLACE_TOP",
  SET_NESTED_CONTENT: "SET_NESTED_CONTENT",
  SET_NAV_BAR_VISIBILITY: "SET_NAV_BAR_VISIBILITY",
  SET_NAV_BAR_TITLE: "SET_NAV_BAR_TITLE",
  SET_NAV_BAR_SUMMARY: "SET_NAV_BAR_SUMMARY",
  SET_BOTTOM_BAR_VISIBILITY: "SET_BOTTOM_BAR_VISIBILITY",
  OPEN_VIDEO_MODAL: "OPEN_VIDEO_MODAL",
  CLOSE_VIDEO_MODAL: "CLOSE_VIDEO_MODAL",
  MINIMISE_VIDEO_MODAL: "MINIMISE_VIDEO_MODAL",
  MAXIMISE_VIDEO_MODAL: "MAXIMISE_VIDEO_MODAL",
  FULLSCREEN_VIDEO_MODAL: "FULLSCREEN_VIDEO_MODAL",
  SET_VIDEO_MODAL_ITEM: "SET_VIDEO_MODAL_ITEM",
  SET_PLAY_NEXT_ITEM: "SET_PLAY_NEXT_ITEM",
  RESET_PLAY_NEXT_ITEM: "RESET_PLAY_NEXT_ITEM",
  SET_PLAY_NEXT_ITEM_URL: "SET_PLAY_NEXT_ITEM_URL",
} as const;

export interface ScreenPayload extends ScreenState {
  route: string;
  key: string;
}

interface OpenModalPayload {
  route: string;
  key: string;
  item: NavigationItem;
  entry: NavigationItem;
  screen: TargetScreen | undefined;
  options: NavigationOptions;
}

export type NavigationAction =
  | { type: "PUSH" | "REPLACE" | "REPLACE_TOP" | "POP"; payload: ScreenPayload }
  | {
      type: "SET_NESTED_CONTENT";
      payload: { route: string; key: string; entry: NavigationItem; screen: LayoutScreen };
    }
  | { type: "SET_NAV_BAR_VISIBILITY" | "SET_BOTTOM_BAR_VISIBILITY"; payload: boolean }
  | { type: "SET_NAV_BAR_TITLE" | "SET_NAV_BAR_SUMMARY"; payload: string | null }
  | { type: "OPEN_VIDEO_MODAL"; payload: OpenModalPayload }
  | {
      type:
        | "CLOSE_VIDEO_MODAL"
        | "MINIMISE_VIDEO_MODAL"
        | "MAXIMISE_VIDEO_MODAL"
        | "FULLSCREEN_VIDEO_MODAL"
        | "RESET_PLAY_NEXT_ITEM";
    }
  | { type: "SET_VIDEO_MODAL_ITEM"; payload: NavigationItem | null }
  | { type: "SET_PLAY_NEXT_ITEM"; payload: NavigationItem }
  | { type: "SET_PLAY_NEXT_ITEM_URL"; payload: string | null }
  | { type: "" };

// Keys are made here and not in the reducer, which has to stay pure.

const toScreen =
  <Type extends "PUSH" | "REPLACE" | "REPLACE_TOP">(type: Type) =>
  (route: string, { screen, entry }: ScreenState = {}) => ({
    type,
    payload: { route, screen, entry, key: createUUID() },
  });

export const push = toScreen(ACTIONS.PUSH);
export const replace = toScreen(ACTIONS.REPLACE);
export const setReplaceTop = toScreen(ACTIONS.REPLACE_TOP);

/** With a route it goes back to the first entry. */
export const back = ({ route = "", state = {} }: { route?: string; state?: ScreenState } = {}) => ({
  type: ACTIONS.BACK,
  payload: { ...state, route, key: createUUID() },
});

export const setNestedContent = (pathname: string, entry: NavigationItem, river: LayoutScreen) => ({
  type: ACTIONS.SET_NESTED_CONTENT,
  payload: {
    route: `${pathname}${routePair("river", river.id)}`,
    entry,
    screen: river,
    key: createUUID(),
  },
});

const withPayload =
  <Payload>() =>
  <Type extends string>(type: Type) =>
  (payload: Payload) => ({ type, payload });

const alone =
  <Type extends string>(type: Type) =>
  () => ({ type });

export const setNavBarVisibility = withPayload<boolean>()(ACTIONS.SET_NAV_BAR_VISIBILITY);
export const setBottomBarVisibility = withPayload<boolean>()(ACTIONS.SET_BOTTOM_BAR_VISIBILITY);
export const setNavBarTitle = withPayload<string | null>()(ACTIONS.SET_NAV_BAR_TITLE);
export const setNavBarSummary = withPayload<string | null>()(ACTIONS.SET_NAV_BAR_SUMMARY);
export const setVideoModalClose = alone(ACTIONS.CLOSE_VIDEO_MODAL);
export const setVideoModalMinimized = alone(ACTIONS.MINIMISE_VIDEO_MODAL);
export const setVideoModalMaximized = alone(ACTIONS.MAXIMISE_VIDEO_MODAL);
export const setVideoModalFullscreen = alone(ACTIONS.FULLSCREEN_VIDEO_MODAL);
export const setVideoModalItem = withPayload<NavigationItem | null>()(ACTIONS.SET_VIDEO_MODAL_ITEM);
export const setPlayNextItem = withPayload<NavigationItem>()(ACTIONS.SET_PLAY_NEXT_ITEM);
export const resetPlayNextItem = alone(ACTIONS.RESET_PLAY_NEXT_ITEM);
export const setPlayNextItemUrl = withPayload<string | null>()(ACTIONS.SET_PLAY_NEXT_ITEM_URL);

export const setVideoModalOpen = (
  item: NavigationItem,
  options: NavigationOptions,
  screen: TargetScreen | undefined,
) => ({
  type: ACTIONS.OPEN_VIDEO_MODAL,
  payload: { item, options, screen, entry: item, route: "videoModal", key: createUUID() },
});
