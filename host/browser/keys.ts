import type { EventSource } from "../deviceEvents";

/** The page's keys, and the media keys of remotes, as Android counts them. */
const KEY_CODES = new Map([
  ["ArrowUp", 19],
  ["ArrowDown", 20],
  ["ArrowLeft", 21],
  ["ArrowRight", 22],
  ["Enter", 23],
  ["Escape", 4],
  ["Backspace", 4],
  ["GoBack", 4],
  ["BrowserBack", 4],
  ["MediaPlayPause", 85],
  ["MediaStop", 86],
  ["MediaTrackNext", 87],
  ["MediaTrackPrevious", 88],
  ["MediaRewind", 89],
  ["MediaFastForward", 90],
  ["MediaPlay", 126],
  ["MediaPause", 127],
]);

/** A text field takes its own keys. */
const isEdited = (target: EventTarget | null) =>
  target instanceof HTMLElement &&
  (target.isContentEditable || ["INPUT", "TEXTAREA", "SELECT"].includes(target.tagName));

/** Turns the page's keys into those of a remote. */
export function listenToKeys(events: EventSource): void {
  let held: { code: number; repeat: number } | undefined;

  window.addEventListener("keydown", (event) => {
    const code = KEY_CODES.get(event.key);
    if (code === undefined || isEdited(event.target) || event.ctrlKey || event.metaKey) return;
    // The page itself neither scrolls nor goes back.
    event.preventDefault();
    const repeat = event.repeat && held?.code === code ? held.repeat + 1 : 0;
    held = { code, repeat };
    events.send("onTvKeyDown", { keyCode: code, repeat });
  });
  window.addEventListener("keyup", (event) => {
    const code = KEY_CODES.get(event.key);
    if (code === undefined || isEdited(event.target)) return;
    event.preventDefault();
    held = undefined;
    events.send("onTvKeyUp", { keyCode: code, repeat: 0 });
  });
}
