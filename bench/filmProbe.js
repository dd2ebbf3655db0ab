// Runs in the page before its own scripts, beside probe.js.
const film = {
  /** When Enter was pressed last, and when the picture that it led to first moved. */
  entered: 0,
  moving: undefined,
  /** What the playing film tells, and what is drawn meanwhile. */
  timeUpdates: 0,
  commits: 0,
  components: 0,
};
window.film = film;

addEventListener(
  "keydown",
  ({ key, timeStamp }) => {
    if (key !== "Enter") return;
    film.entered = timeStamp;
    film.moving = undefined;
  },
  { capture: true },
);
addEventListener("timeupdate", () => film.timeUpdates++, { capture: true });
addEventListener(
  "loadedmetadata",
  ({ target }) => {
    const still = () =>
      target.requestVideoFrameCallback((now) => {
        film.moving = now;
      });
    target.requestVideoFrameCallback(still);
  },
  { capture: true },
);

const PERFORMED_WORK = 1;

/** Counts the components that a commit has drawn: what it kept is the same record as before. */
function countDrawn(fiber, before) {
  if (fiber === before) return 0;
  let drawn = fiber.flags & PERFORMED_WORK ? 1 : 0;
  if (before && fiber.child === before.child) return drawn;
  for (let child = fiber.child; child; child = child.sibling) {
    drawn += countDrawn(child, child.alternate);
  }
  return drawn;
}

// React tells this to its developer tools, also in the edition that viewers get.
window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberUnmount() {},
  onCommitFiberRoot(_, { current }) {
    film.commits++;
    film.components += countDrawn(current, current.alternate);
  },
};

// The streaming library looks for this in a way that throws when it is missing. While a browser is watched
// from outside, as here, that alone takes a second.
window.chrome = { ...window.chrome, webview: { hostObjects: { sync: { Windows: null } } } };
