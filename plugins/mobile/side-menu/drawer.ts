import type { AnimationManager } from "./AnimationManager";

export interface DrawerState {
  /** A movement that nothing may interrupt. */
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

/** When the drawer opens and closes, and what is seen of it meanwhile. */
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
    /** Closes also a drawer that is still on its way: the viewer has chosen already. */
    leave,
    /** Whether nobody else may hear of the press. */
    onHardwareBackPress(): boolean {
      if (state.animating) return true;
      if (state.isMenuVisible) leave();
      return false;
    },
  };
}
