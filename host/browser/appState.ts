import type { AppStateName, AppStateService } from "../contract";

const currentState = (): AppStateName => (document.hidden ? "background" : "active");

/** The page in front of the viewer is an active app. */
export const appState: AppStateService = {
  get current() {
    return currentState();
  },
  subscribe(listener) {
    const tell = () => listener(currentState());
    document.addEventListener("visibilitychange", tell);
    return () => document.removeEventListener("visibilitychange", tell);
  },
};
