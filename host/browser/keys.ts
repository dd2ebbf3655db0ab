import type { RemoteKeyEvent, Unsubscribe } from "../contract";

const BACK = 4;

/** The page's keys, and the media keys of remotes, as Android counts them. */
const KEY_CODES = new Map([
  ["ArrowUp", 19],
  ["ArrowDown", 20],
  ["ArrowLeft", 21],
  ["ArrowRight", 22],
  ["Enter", 23],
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

/** In a field of one line these arrows mean nothing: they lead out of it. */
const VERTICAL = ["ArrowUp", "ArrowDown"];

export interface KeyReceiver {
  onKeyDown(event: RemoteKeyEvent): void;
  onKeyUp?(event: RemoteKeyEvent): void;
}

export interface KeyRoute {
  /** Whoever takes the keys last has them alone, until it gives them back. */
  take(receiver: KeyReceiver): Unsubscribe;
}

/** Turns the page's keys into those of a remote. */
export function listenToKeys(app: KeyReceiver): KeyRoute {
  let receivers = [app];
  /** A key that is let go is told to whoever heard it pressed. */
  const held = new Map<number, KeyReceiver>();
  let repeat = 0;

  const release = (keyCode: number) => {
    const receiver = held.get(keyCode);
    held.delete(keyCode);
    receiver?.onKeyUp?.({ keyCode, repeat: 0 });
  };
  const onKeyDown = (event: KeyboardEvent) => {
    repeat = event.repeat ? repeat + 1 : 0;
    const keyCode = KEY_CODES.get(event.key);
    if (keyCode === undefined || event.ctrlKey || event.metaKey || event.altKey) return;
    if (isEdited(event.target)) {
      const hasOneLine = event.target.matches("input");
      const leaves = hasOneLine && VERTICAL.includes(event.key);
      const confirms = hasOneLine && event.key === "Enter" && !event.isComposing;
      // As it closes the keyboard on the screen of a television.
      if (leaves || confirms || (keyCode === BACK && event.key !== "Backspace")) {
        event.target.blur();
      }
      if (!leaves) return;
    }
    // The page neither scrolls nor goes back, and no element in it takes Enter for a click.
    event.preventDefault();
    event.stopPropagation();
    const receiver = receivers[receivers.length - 1] ?? app;
    if (repeat === 0) held.set(keyCode, receiver);
    receiver.onKeyDown({ keyCode, repeat });
  };

  window.addEventListener("keydown", onKeyDown, { capture: true });
  window.addEventListener("keyup", ({ key }) => release(KEY_CODES.get(key) ?? 0), {
    capture: true,
  });
  // What is let go while another window has the keys is never heard here.
  window.addEventListener("blur", () => [...held.keys()].forEach(release));

  return {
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
const isEdited = (target: EventTarget | null): target is HTMLElement =>
  target instanceof HTMLElement &&
  (target.isContentEditable ||
    (target.matches("input, textarea, select") &&
      !SWITCHES.includes(target.getAttribute("type") ?? "")));
