/** Milliseconds between two checks. */
const INTERVAL = 15_000;
/** Milliseconds after which a cancelled request has ended. */
const PAUSE = 100;

/** The pictures that had received nothing at the last check, with their addresses. */
let waiting = new Map<HTMLImageElement, string>();

function check(): void {
  if (document.hidden) return;
  const empty = [...document.images].filter((image) => !image.complete && !image.naturalWidth);
  const hung = empty.filter((image) => waiting.get(image) === image.src);
  waiting = new Map(empty.map((image) => [image, image.src]));
  for (const image of hung) {
    const { src } = image;
    image.removeAttribute("src");
    // Most pictures then show a placeholder, and are requested again in turn.
    image.dispatchEvent(new Event("error"));
    // In the same turn, the browser would go on with the old request.
    setTimeout(() => {
      if (image.isConnected && !image.hasAttribute("src")) image.src = src;
    }, PAUSE);
  }
}

/**
 * A browser waits for minutes if a server accepts the request for a picture and never answers. Such a picture is
 * requested again, without any work for the pictures that load.
 */
export const retryHungPictures = (): void => {
  setInterval(check, INTERVAL);
};
