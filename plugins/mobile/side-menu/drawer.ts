import type { AnimationManager } from "./AnimationManager";

export interface DrawerState {
  /** True while the drawer moves: presses are ignored then. */
  animating: boolean;
  isMenuVisible: boolean;
  isBackdropVisible: boolean;
}

export const CLOSED: DrawerState = {
  animating: false,
  isMenuVisible: false,
  isBackdropVisible: false,
};

export type Drawer = ReturnType<typeof createDrawer>;

export function createDrawer(
  animation: Pick<AnimationManager, "openMenu" | "closeMenu">,
  onChange: (state: DrawerState) => void,
) {
  let state = CLOSED;
  const update = (changes: Partial<DrawerState>) => {
    state = { ...state, ...changes };
    onChange(state);
  };
  const begin = () => update({ animating: true, isBackdropVisible: true });
  const open = () => {
    update({ isMenuVisible: true });
    animation.openMenu(() => update({ animating: false, isBackdropVisible: true }));
  };
  const close = () => animation.closeMenu(() => update(CLOSED));
  const leave = () => {
    begin();
    close();
  };

  return {
    toggleMenu(): void {
      if (state.animating) return;
      begin();
      if (state.isMenuVisible) close();
      else open();
    },
    closeMenu(): void {
      if (state.isMenuVisible) close();
    },
    openMenu(): void {
      if (!state.isMenuVisible) open();
    },
    /** Closes the drawer even while it is still opening, since the viewer has chosen an item. */
    leave,
    /** Returns true when no other handler shall get the press. */
    onHardwareBackPress(): boolean {
      if (state.animating) return true;
      if (state.isMenuVisible) leave();
      return false;
    },
  };
}
