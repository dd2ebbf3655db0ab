import { defineAction } from "./actions";
import type { AppStateSlice, StoreAction } from "./model";

/** Loading has ended, with or without success. */
export const setAppReady = defineAction("SET_APP_READY");
/** Another layout is being loaded. */
export const setAppNotReady = defineAction("SET_APP_NOT_READY");
export const setAppLaunched = defineAction("SET_APP_LAUNCHED");
/** The app went to the background or came back. */
export const setAppState = defineAction<AppStateSlice["appState"]>("SET_APP_STATE");

const INITIAL: AppStateSlice = {
  appReady: false,
  appLaunched: false,
  appState: { isAvailable: null, currentState: null, nextState: null, eventType: null },
};

export function appStateReducer(state = INITIAL, action: StoreAction): AppStateSlice {
  if (setAppReady.matches(action)) return { ...state, appReady: true };
  if (setAppNotReady.matches(action)) return { ...state, appReady: false };
  if (setAppLaunched.matches(action)) return { ...state, appLaunched: true };
  if (setAppState.matches(action)) return { ...state, appState: action.payload };
  return state;
}
