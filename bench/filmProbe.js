// Runs in the page before its own scripts, together with probe.js.
const film = {
  /** The time of the last Enter, and of the first moving picture after it. */
  entered: 0,
  moving: undefined,
  /** The number of time updates of the playing film, and of the components drawn meanwhile. */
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

/** Counts the components drawn by a commit: those that were not drawn keep the same record. */
function countDrawn(fiber, before) {
  if (fiber === before) return 0;
  let drawn = fiber.flags & PERFORMED_WORK ? 1 : 0;
  if (before && fiber.child === before.child) return drawn;
  for (let child = fiber.child; child; child = child.sibling) {
    drawn += countDrawn(child, child.alternate);
  }
  return drawn;
}

// React calls this hook of its developer tools, even in the production version.
window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
  supportsFiber: true,
  inject: () => 1,
  onCommitFiberUnmount() {},
  onCommitFiberRoot(_, { current }) {
    film.commits++;
    film.components += countDrawn(current, current.alternate);
  },
};

// The streaming library checks for this object in a way that throws when it is missing. With developer tools
// attached, as here, that alone takes a second.
window.chrome = { ...window.chrome, webview: { hostObjects: { sync: { Windows: null } } } };
