/*
 * Checks in a browser that failed pictures are requested one at a time, and the rest together once
 * one loads. The test sends the error and load events itself and moves faked timers forward
 * between them.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { ImageElement } from "./ImageElement";

/**
 * Inline data needs no network and passes `isValidSource`; the name added after "#" tells the
 * pictures apart.
 */
const PIXEL = "data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7";

test("a failed picture is loaded again in turn, and the others once one is there", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "performance"] });
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const pictures = ["one", "two", "three"];
  const { container } = await render(
    pictures.map((name) => <ImageElement key={name} uri={`${PIXEL}#${name}`} />),
  );
  // Only the test decides which pictures load.
  container.addEventListener("load", (event) => event.isTrusted && event.stopPropagation(), true);
  // A failed picture without a placeholder is drawn as a plain view, so it drops out of this list.
  const shown = () => Array.from(container.querySelectorAll("img"), ({ src }) => src.split("#")[1]);
  const tell = (event: string) => {
    for (const image of container.querySelectorAll("img")) image.dispatchEvent(new Event(event));
  };
  tell("error");
  await expect.poll(shown).toEqual([]);
  await expect.poll(shown).toEqual(["one"]);
  // "one" has not answered yet, so the others keep waiting even as time passes.
  await vi.advanceTimersByTimeAsync(4000);
  expect(shown()).toEqual(["one"]);
  tell("error");
  await expect.poll(shown).toEqual([]);
  await vi.advanceTimersByTimeAsync(4000);
  await expect.poll(shown).toEqual(["two"]);
  // Only "two" has an element to receive this; its success also brings back "one", which failed
  // twice.
  tell("load");
  await expect.poll(shown).toEqual(pictures);
});
