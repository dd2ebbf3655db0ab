import type { FocusableManagerModule } from "../contract";

export interface FocusEngine extends FocusableManagerModule {
  /** A page has no engine that hears the arrows by itself; the app hears them first. */
  onKeyDown?(keyCode: number): void;
}

let engine: FocusEngine | undefined;

/** What moves the focus between the views of Apple TV, once such views are there. */
export const registerFocusEngine = (own: FocusEngine): void => {
  engine = own;
};

export const getFocusEngine = () => engine;
