// Runs in the page before its own scripts. `reportAnswer` gets the milliseconds from each key press to the end of the
// frame that shows its effect; `reportOpened` is called when the first cell is shown.
const probe = {
  frames: [],
  /** The time of the last key press, and the end of the last frame that changed the page. */
  lastKey: 0,
  lastChange: 0,
  /** The end of the last frame that moved the focus. Cells may be drawn ahead after that. */
  lastMove: 0,
  /** Milliseconds from opening the page to the end of the frame that shows its first cell. */
  opened: undefined,
};
window.probe = probe;

const frameEnd = new MessageChannel();
let pressed;
let focusMoved = false;
let focusMoves = false;
let pageChanged = false;

function watchFrame(start) {
  probe.frames.push(start);
  frameEnd.port1.postMessage(undefined);
  requestAnimationFrame(watchFrame);
}
requestAnimationFrame(watchFrame);

// All changes before this message were drawn by the frame that posted it.
frameEnd.port2.onmessage = () => {
  const now = performance.now();
  if (probe.opened === undefined && document.body?.textContent.includes("Title 1")) {
    probe.opened = now;
    reportOpened("");
  }
  if (pageChanged) probe.lastChange = now;
  if (focusMoves) probe.lastMove = now;
  focusMoves = false;
  if (pressed !== undefined && focusMoved && pageChanged) {
    reportAnswer(String(now - pressed));
    pressed = undefined;
  }
  pageChanged = false;
};

new MutationObserver((changes) => {
  const root = document.documentElement;
  if (changes.some(({ target }) => target !== root)) pageChanged = true;
  if (changes.some(({ attributeName }) => attributeName === "data-focus")) {
    focusMoved = true;
    focusMoves = true;
  }
}).observe(document, { subtree: true, childList: true, attributes: true, characterData: true });

addEventListener(
  "keydown",
  ({ timeStamp }) => {
    pressed = timeStamp;
    probe.lastKey = timeStamp;
    focusMoved = false;
    pageChanged = false;
  },
  { capture: true },
);
