import { networkReturn } from "@sunvale/foundation/network/connection";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { ImageElement } from "./ImageElement";

const PIXEL = "data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7";

test("a failed picture is loaded again a few times, and anew when the network returns", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const { container } = await render(<ImageElement uri={PIXEL} />);
  const isShown = async () => {
    await new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));
    return container.querySelector("img") !== null;
  };
  const isLoadedAgainWithin = async (seconds: number) => {
    container.querySelector("img")?.dispatchEvent(new Event("error"));
    expect(await isShown()).toBe(false);
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return isShown();
  };
  expect(await isLoadedAgainWithin(1)).toBe(true);
  let retries = 1;
  while (await isLoadedAgainWithin(60)) retries++;
  expect(retries).toBe(6);
  networkReturn.send();
  expect(await isShown()).toBe(true);
  expect(await isLoadedAgainWithin(1)).toBe(true);
});
