import { setTimeout as wait } from "node:timers/promises";
import type { Page } from "playwright";
import type { Place } from "./model";
import { pictureOf } from "./picture";
import type { Views } from "./views";

/** Shows the device's screen in a page, and finds and touches elements there. */
export function createViewer(views: Views, page: Page) {
  const look = () => page.setContent(pictureOf(views));
  const tagAt = (place: Place, isTouched: boolean) =>
    page.evaluate(
      ({ x, y, touched }) => {
        document.body.classList.toggle("touched", touched);
        return document.elementFromPoint(x, y)?.getAttribute("data-tag");
      },
      { ...place, touched: isTouched },
    );

  async function touch(place: Place) {
    await look();
    const tag = Number(await tagAt(place, true));
    const node = views.find(tag);
    if (!node) throw new Error(`Nothing stands at ${place.x}, ${place.y}`);
    const finger = { identifier: 0, target: tag, pageX: place.x, pageY: place.y };
    const tell = (name: string, touches: object[]) => {
      const changed = { ...finger, timestamp: Date.now() };
      views.send(node, name, { ...changed, changedTouches: [changed], touches });
    };
    tell("topTouchStart", [finger]);
    await wait(50);
    tell("topTouchEnd", []);
  }

  /** The place of a text that is visible and not covered. */
  async function findText(text: string): Promise<Place | undefined> {
    await look();
    for (const element of await page.getByText(text, { exact: true }).all()) {
      const box = await element.boundingBox();
      const place = box && { x: box.x + box.width / 2, y: box.y + box.height / 2 };
      if (place && (await tagAt(place, false)) === (await element.getAttribute("data-tag")))
        return place;
    }
    return undefined;
  }

  return {
    findText,
    touch,
    async tap(text: string) {
      const place = await findText(text);
      if (!place) throw new Error(`Nobody sees "${text}"`);
      await touch(place);
    },
    screenshot: async (name: string) => {
      await look();
      await page.waitForLoadState("networkidle");
      await page.screenshot({ path: `.cache/screenshots/${name}.png` });
    },
  };
}
