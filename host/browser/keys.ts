import type { RemoteKeyEvent, Unsubscribe } from "../contract";

const BACK = 4;
export const UP = 19;
export const DOWN = 20;
export const OK = 23;

/** The page's keys and the media keys of remotes, with Android's key codes. */
const KEY_CODES = new Map([
  ["ArrowUp", UP],
  ["ArrowDown", DOWN],
  ["ArrowLeft", 21],
  ["ArrowRight", 22],
  ["Enter", OK],
  ["Escape", BACK],
  ["Backspace", BACK],
  ["GoBack", BACK],
  ["BrowserBack", BACK],
  ["XF86Back", BACK],
  ["ContextMenu", 82],
  ["MediaPlayPause", 85],
  ["MediaStop", 86],
  ["MediaTrackNext", 87],
  ["MediaTrackPrevious", 88],
  ["MediaRewind", 89],
  ["MediaFastForward", 90],
  ["MediaPlay", 126],
  ["MediaPause", 127],
]);

/** Keys for which the televisions of Samsung and LG report a number but no name. */
const KEY_CODES_BY_NUMBER = new Map([
  [10009, BACK],
  [461, BACK],
  // The on-screen keyboard was closed, by its "Done" key or its "Cancel" key.
  [65376, OK],
  [65385, BACK],
  [10252, 85],
  [413, 86],
  [10233, 87],
  [10232, 88],
  [412, 89],
  [417, 90],
  [415, 126],
  [19, 127],
]);

const codeOf = ({ key, keyCode }: KeyboardEvent) =>
  KEY_CODES.get(key) ?? KEY_CODES_BY_NUMBER.get(keyCode);

export const KEY_NAMES = [...KEY_CODES.keys()];

/** Up and Down do nothing in a field of one line, so they leave it. */
const VERTICAL = ["ArrowUp", "ArrowDown"];

export interface KeyReceiver {
  onKeyDown(event: RemoteKeyEvent): void;
  onKeyUp?(event: RemoteKeyEvent): void;
}

export interface KeyRoute {
  /** The latest receiver gets all keys, until it gives them back. */
  take(receiver: KeyReceiver): Unsubscribe;
  /** Sends a key as if it came from the remote. The receiver of the press also gets the release. */
  press(keyCode: number, repeat?: number): void;
  release(keyCode: number): void;
}

/** Turns the page's keys into those of a remote. */
export function listenToKeys(app: KeyReceiver): KeyRoute {
  let receivers = [app];
  const held = new Map<number, KeyReceiver>();
  let repeat = 0;

  const press = (keyCode: number, count = 0) => {
    const receiver = receivers[receivers.length - 1] ?? app;
    if (count === 0) held.set(keyCode, receiver);
    receiver.onKeyDown({ keyCode, repeat: count });
  };
  const release = (keyCode: number) => {
    const receiver = held.get(keyCode);
    held.delete(keyCode);
    receiver?.onKeyUp?.({ keyCode, repeat: 0 });
  };
  const onKeyDown = (event: KeyboardEvent) => {
    repeat = event.repeat ? repeat + 1 : 0;
    const keyCode = codeOf(event);
    if (keyCode === undefined || event.ctrlKey || event.metaKey || event.altKey) return;
    if (isEdited(event.target)) {
      const hasOneLine = event.target.matches("input");
      const leaves = hasOneLine && VERTICAL.includes(event.key);
      const confirms = hasOneLine && keyCode === OK && !event.isComposing;
      // Leaving the field closes the on-screen keyboard of a television.
      if (leaves || confirms || (keyCode === BACK && event.key !== "Backspace")) {
        event.target.blur();
      }
      if (!leaves) return;
    }
    // The page must not scroll or go back, and its elements must not take Enter for a click.
    event.preventDefault();
    event.stopPropagation();
    press(keyCode, repeat);
  };

  window.addEventListener("keydown", onKeyDown, { capture: true });
  window.addEventListener("keyup", (event) => release(codeOf(event) ?? 0), { capture: true });
  // A key that is released while another window has the focus is never reported to this one.
  window.addEventListener("blur", () => [...held.keys()].forEach(release));

  return {
    press,
    release,
    take(receiver) {
      receivers = [...receivers, receiver];
      return () => {
        receivers = receivers.filter((each) => each !== receiver);
      };
    },
  };
}

/** These inputs have nothing to type into. */
const SWITCHES = ["checkbox", "radio", "range", "button", "submit"];

/** A text field takes its own keys. */
export const isEdited = (target: EventTarget | null): target is HTMLElement =>
  target instanceof HTMLElement &&
  (target.isContentEditable ||
    (target.matches("input, textarea, select") &&
      !SWITCHES.includes(target.getAttribute("type") ?? "")));
