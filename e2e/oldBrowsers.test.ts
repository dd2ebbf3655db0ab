import type { Page } from "playwright";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { move, positionOf } from "./walk";

const open = deviceOpener();

/** Removes the features that browsers got after 2018, as far as the page runs without them. */
const makeOld = (page: Page) =>
  page.addInitScript(() => {
    const later: [object, string][] = [
      [
        Array.prototype,
        "at findLast findLastIndex flat flatMap toReversed toSorted toSpliced with",
      ],
      [String.prototype, "at isWellFormed matchAll replaceAll toWellFormed"],
      [Object, "fromEntries groupBy hasOwn"],
      [Map, "groupBy"],
      [Promise, "allSettled any try withResolvers"],
      [Element.prototype, "replaceChildren checkVisibility getHTML"],
      [crypto, "randomUUID"],
      [Crypto.prototype, "randomUUID"],
      [Set.prototype, "difference intersection isSubsetOf union"],
      [Object.getPrototypeOf(Object.getPrototypeOf([][Symbol.iterator]())), "filter map toArray"],
      [
        window,
        "AggregateError FinalizationRegistry WeakRef globalThis queueMicrotask structuredClone",
      ],
    ];
    for (const [owner, names] of later) {
      for (const name of names.split(" ")) Reflect.deleteProperty(owner, name);
    }
    document.addEventListener("DOMContentLoaded", () => {
      const style = document.createElement("style");
      style.textContent = "* { aspect-ratio: auto !important; gap: normal !important }";
      document.head.append(style);
    });
  });

test("televisions whose browsers are from 2018 show what others show, and play films", async () => {
  const device = await open("lg_tv");
  const { page, press, errors } = device;
  const walkDown = async () => {
    await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
    for (let row = 0; row < 3; row++) await move(device, "ArrowDown");
  };
  /** The places of the pictures. */
  const look = () =>
    page.locator("#root img").evaluateAll((pictures) =>
      pictures.map((picture) => {
        const { x, y, width, height } = picture.getBoundingClientRect();
        return [x, y, width, height].map(Math.round).join(" ");
      }),
    );
  await walkDown();
  await expect.poll(async () => (await look()).length).toBeGreaterThan(20);
  // The screen is complete once two looks are the same.
  let expected: string[] = [];
  await expect
    .poll(async () => {
      const before = expected;
      expected = await look();
      return expected.join() === before.join();
    })
    .toBe(true);
  await makeOld(page);
  await page.reload();
  await walkDown();
  await expect.poll(look).toEqual(expected);
  await device.screenshot("old-browser");
  await press("Enter");
  await expect.poll(() => positionOf(page.locator("video"))).toBeGreaterThan(0.5);
  expect(errors).toEqual([]);
});
