const WIDTH = 1920;
const HEIGHT = 1080;

/** How large a television's layout is shown. */
export const canvasScale = (): number =>
  Math.min(window.innerWidth / WIDTH, window.innerHeight / HEIGHT);

/** A television's layout has one size; a window of any other size shows it scaled. */
export function fitTelevisionCanvas(): void {
  const { body } = document;
  const fit = () => {
    const scale = canvasScale();
    body.style.transform = scale === 1 ? "" : `scale(${scale})`;
  };
  Object.assign(body.style, {
    // In a page that reads from right to left, a wide body would reach out of the window on its left.
    position: "absolute",
    left: "0",
    width: `${WIDTH}px`,
    height: `${HEIGHT}px`,
    transformOrigin: "0 0",
  });
  // The toolkit takes the window's size from here.
  const viewport = Object.assign(new EventTarget(), { width: WIDTH, height: HEIGHT, scale: 1 });
  Object.assign(window, { visualViewport: viewport });
  window.addEventListener("resize", fit);
  fit();
}
