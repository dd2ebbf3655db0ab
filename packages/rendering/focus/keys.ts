import type { Direction } from "../model";

export interface KeyEvent {
  code?: string;
  keyCode?: number | string;
}

export const KEYS = {
  Enter: { code: "Enter", keyCode: 13 },
  EnterKeyboard: { code: "EnterKeyboard", keyCode: 66 },
  Back: { code: "Back", keyCode: 8 },
  Space: { code: "Space", keyCode: 32 },
  m: { code: "m", keyCode: 77 },
  ArrowLeft: { code: "ArrowLeft", keyCode: 37 },
  ArrowUp: { code: "ArrowUp", keyCode: 38 },
  ArrowRight: { code: "ArrowRight", keyCode: 39 },
  ArrowDown: { code: "ArrowDown", keyCode: 40 },
} as const satisfies Record<string, KeyEvent>;

export type Key = KeyEvent | keyof typeof KEYS | (string & {});

export const ARROW_KEYS = [KEYS.ArrowUp, KEYS.ArrowLeft, KEYS.ArrowDown, KEYS.ArrowRight] as const;

export const FocusDirection = { LEFT: 1, UP: 2, RIGHT: 4, DOWN: 8 } as const;

/** Android's own codes, as every host reports the remote's keys. */
const NATIVE_KEYS: Readonly<Record<number, KeyEvent>> = {
  4: KEYS.Back,
  19: KEYS.ArrowUp,
  20: KEYS.ArrowDown,
  21: KEYS.ArrowLeft,
  22: KEYS.ArrowRight,
  23: KEYS.Enter,
  66: KEYS.EnterKeyboard,
};

const OTHER_KEY = { code: "None", keyCode: 0 };

export const keyEventMapper = (nativeCode: number): KeyEvent =>
  NATIVE_KEYS[nativeCode] ?? OTHER_KEY;

const DIRECTIONS: readonly (readonly [KeyEvent, Direction])[] = [
  [KEYS.ArrowLeft, "left"],
  [KEYS.ArrowUp, "up"],
  [KEYS.ArrowRight, "right"],
  [KEYS.ArrowDown, "down"],
];

/** The key's name decides; its number counts only for events without a name. */
export function directionHelper({ code, keyCode: number }: KeyEvent) {
  const found = DIRECTIONS.find(([key]) =>
    code ? key.code === code : key.keyCode === Number(number),
  );
  const value = found?.[1];
  const isHorizontal = value === "left" || value === "right";
  return {
    value,
    isHorizontal,
    isVertical: !isHorizontal,
    axis: isHorizontal ? ("x" as const) : ("y" as const),
  };
}

const isSame = (one: unknown, other: unknown) => one !== undefined && one === other;

const KEYS_BY_NAME: Readonly<Record<string, KeyEvent>> = KEYS;

/** A name that the table lacks stands for the key that the page calls so. */
const toKey = (key: Key): KeyEvent =>
  typeof key === "string" ? (KEYS_BY_NAME[key] ?? { code: key }) : key;

export function keyCode(event: KeyEvent) {
  const matches = (wanted: Key) => {
    const key = toKey(wanted);
    return isSame(key.code, event.code) || isSame(key.keyCode, event.keyCode);
  };
  const matchesAny = (...wanted: Key[]) => wanted.some(matches);
  return {
    value: event,
    matches,
    matchesAny,
    direction: () => (matchesAny(...ARROW_KEYS) ? directionHelper(event) : null),
  };
}
