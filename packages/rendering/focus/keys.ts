import type { Direction } from "../model";

export interface KeyEvent {
  code?: string;
  keyCode?: number | string;
}

/** Keys with the codes of pages. A remote's key is found here by its name. */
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

/** The keys of a remote with Android's codes, as every host reports them. */
export const ANDROID_TV_KEY_CODES = {
  126: { code: "Play", keyCode: 126 },
  127: { code: "Pause", keyCode: 127 },
  85: { code: "PlayPause", keyCode: 85 },
  90: { code: "FastForward", keyCode: 90 },
  89: { code: "Rewind", keyCode: 89 },
  19: { code: "ArrowUp", keyCode: 19 },
  20: { code: "ArrowDown", keyCode: 20 },
  21: { code: "ArrowLeft", keyCode: 21 },
  22: { code: "ArrowRight", keyCode: 22 },
  23: { code: "Enter", keyCode: 23 },
  4: { code: "Back", keyCode: 4 },
} as const satisfies Record<number, KeyEvent>;

export type RemoteKeyName =
  (typeof ANDROID_TV_KEY_CODES)[keyof typeof ANDROID_TV_KEY_CODES]["code"];

/** The name of a remote's key, or undefined for a key that the app does not use. */
export function remoteKeyName(nativeCode: number): RemoteKeyName | undefined {
  const keys: Readonly<Record<number, { code: RemoteKeyName }>> = ANDROID_TV_KEY_CODES;
  return keys[nativeCode]?.code;
}

/** A keyboard's own Enter key. */
const KEYBOARD_ENTER = 66;

const OTHER_KEY = { code: "None", keyCode: 0 };

const KEYS_BY_NAME: Readonly<Record<string, KeyEvent>> = KEYS;

export const keyEventMapper = (nativeCode: number): KeyEvent =>
  nativeCode === KEYBOARD_ENTER
    ? KEYS.EnterKeyboard
    : (KEYS_BY_NAME[remoteKeyName(nativeCode) ?? ""] ?? OTHER_KEY);

const DIRECTIONS: readonly (readonly [KeyEvent, Direction])[] = [
  [KEYS.ArrowLeft, "left"],
  [KEYS.ArrowUp, "up"],
  [KEYS.ArrowRight, "right"],
  [KEYS.ArrowDown, "down"],
];

/** Compares by the key's name, and by its number only if the event has no name. */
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

/** Names that are not in the table are those of the page's own key events. */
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
