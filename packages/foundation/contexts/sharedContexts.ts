import { createValidatedContext } from "./createValidatedContext";

type Change = { property: string; value: unknown };

const noop = () => {};
const isBoolean = (value: unknown) => typeof value === "boolean";
const isFunction = (value: unknown) => typeof value === "function";
const isAnything = () => true;

/** Accepts only the named properties, each with its own test. */
const only =
  (tests: Readonly<Record<string, (value: unknown) => boolean>>) =>
  ({ property, value }: Change) =>
    Object.hasOwn(tests, property) && tests[property]?.(value) === true;

type Operation = (...parameters: unknown[]) => void;

export const ConfirmDialogContext = createValidatedContext<{
  isDialogVisible: boolean;
  confirmAction: () => void;
  cancelAction: () => void;
}>(
  { isDialogVisible: false, confirmAction: noop, cancelAction: noop },
  only({ isDialogVisible: isBoolean, confirmAction: isFunction, cancelAction: isFunction }),
);

export const ContainerContext = createValidatedContext(
  { isScreenWrappedInContainer: false },
  only({ isScreenWrappedInContainer: isBoolean }),
);

/** A request to the menu. The menu acts whenever it receives another record than before. */
export type MenuSignal = Readonly<Record<string, never>>;

export const MenuToggleContext = createValidatedContext<{
  toggleMenu: MenuSignal;
  closeMenu: MenuSignal;
  openMenu: MenuSignal;
}>(
  { toggleMenu: {}, closeMenu: {}, openMenu: {} },
  only({ toggleMenu: isAnything, closeMenu: isAnything, openMenu: isAnything }),
);

export const ScreenScrollingContext = createValidatedContext<{
  mainOffsetUpdater: Operation;
  mainFocusItemUpdater: Operation;
}>(
  { mainOffsetUpdater: noop, mainFocusItemUpdater: noop },
  only({ mainOffsetUpdater: isFunction, mainFocusItemUpdater: isFunction }),
);

export const DISPLAY_STATES = { DEFAULT: "DEFAULT", HUD: "HUD", PLAYER: "PLAYER" } as const;

export type DisplayState = keyof typeof DISPLAY_STATES;

/** What a television shows of the player: no player, its controls, or only the film. */
export const DisplayStateContext = createValidatedContext<{
  displayState: DisplayState;
  resetHudTimer: () => void;
}>(
  { displayState: DISPLAY_STATES.DEFAULT, resetHudTimer: noop },
  ({ property, value }) =>
    property !== "displayState" || Object.values<unknown>(DISPLAY_STATES).includes(value),
);

export const PlayerContentContext = createValidatedContext<{ playerContent: object | null }>(
  { playerContent: null },
  only({ playerContent: (value) => value === undefined || typeof value === "object" }),
);

export const HorizontalScrollContext = createValidatedContext<{ offsetUpdater: Operation }>({
  offsetUpdater: noop,
});

/** Moves the nearest river by this many pixels, and sets a new anchor offset. */
export type RiverOffsetUpdater = (
  direction: "vertical" | "horizontal" | "both",
  offset: number,
  anchorOffset: number,
) => void;

export const RiverOffsetContext = createValidatedContext<{
  riverOffsetUpdater: RiverOffsetUpdater;
}>({
  riverOffsetUpdater: noop,
});
