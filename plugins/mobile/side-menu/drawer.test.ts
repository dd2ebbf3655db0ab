/*
 * Plays sequences of steps against createDrawer, with no React and no real animation, and compares
 * a short text about the state they end in. The fake animation only stores its end callback, so a
 * test decides when, or whether, a movement finishes.
 */
import { expect, test } from "vitest";
import { CLOSED, createDrawer, type Drawer, type DrawerState } from "./drawer";

type Step = Exclude<keyof Drawer, "onHardwareBackPress"> | "back" | "end";

/** Runs the steps one after the other; "end" finishes the animation. */
function play(...steps: Step[]) {
  let state: DrawerState = CLOSED;
  // Holds just the latest end callback. When closeMenu comes during the opening, its callback
  // replaces the earlier one, so a single "end" leads to "closed".
  let arrive = () => {};
  const move = (onEnd: () => void) => {
    arrive = onEnd;
  };
  const drawer = createDrawer({ openMenu: move, closeMenu: move }, (changed) => {
    state = changed;
  });
  const isConsumed = steps.map((step) => {
    if (step === "back") return drawer.onHardwareBackPress();
    if (step === "end") arrive();
    else drawer[step]();
    return false;
  });
  const seen = state.isMenuVisible ? "open" : "closed";
  // Only the last step's return value counts. After "toggleMenu" and "back" the drawer is still
  // animating and already visible, and Back returned true, which gives "moving open, consumed".
  return `${state.animating ? "moving " : ""}${seen}${isConsumed.at(-1) ? ", consumed" : ""}`;
}

test.each<[string, Step[], string]>([
  ["opens", ["toggleMenu", "end"], "open"],
  ["closes again", ["toggleMenu", "end", "toggleMenu", "end"], "closed"],
  ["is not turned round on its way", ["toggleMenu", "toggleMenu", "end"], "open"],
  ["unless something else needs the screen", ["toggleMenu", "closeMenu", "end"], "closed"],
  ["or the viewer has chosen a section", ["toggleMenu", "leave", "end"], "closed"],
  ["moves on after that", ["toggleMenu", "closeMenu", "end", "toggleMenu", "end"], "open"],
  ["stays open when it is opened twice", ["openMenu", "end", "openMenu"], "open"],
  ["stays closed when it is closed twice", ["closeMenu"], "closed"],
  ["keeps a press of Back that comes on its way", ["toggleMenu", "back"], "moving open, consumed"],
  ["closes by Back, which others hear as well", ["toggleMenu", "end", "back"], "moving open"],
  ["leaves Back alone while it is closed", ["back"], "closed"],
])("a drawer %s", (_, steps, expected) => {
  expect(play(...steps)).toBe(expected);
});
