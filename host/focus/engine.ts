import type { FocusableManagerModule } from "../contract";

export interface FocusEngine extends FocusableManagerModule {
  /** Only a page's engine needs this: there the app receives the arrow keys first and passes them on. */
  onKeyDown?(keyCode: number): void;
}

let engine: FocusEngine | undefined;

/** Registers what moves the focus between the views of Apple TV, once such views exist. */
export const registerFocusEngine = (own: FocusEngine): void => {
  engine = own;
};

export const getFocusEngine = () => engine;
