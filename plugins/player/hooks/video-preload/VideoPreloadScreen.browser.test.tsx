import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { afterEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { VideoPreloadScreen } from "./VideoPreloadScreen";

afterEach(() => vi.unstubAllGlobals());

const FILM = {
  id: "film",
  hideLoadingVideoPreloadHook: true,
  link: { href: "https://feeds.example/film" },
};

async function open(answer: () => Response | Promise<Response>) {
  vi.stubGlobal("fetch", vi.fn(answer));
  const { Stage } = createStage();
  const callback = vi.fn();
  const hookPlugin = { id: "preload", data: { enable_fetch_entry: true } };
  const screen = await render(
    <Stage>
      <VideoPreloadScreen callback={callback} hookPlugin={hookPlugin} payload={FILM} />
    </Stage>,
  );
  return { callback, screen };
}

test("the viewer reads why a film cannot play, and goes back", async () => {
  const refusal = { status: 410, message: "The film has gone" };
  const { callback, screen } = await open(() => Response.json(refusal, { status: 400 }));
  await expect.element(screen.getByText("The film has gone")).toBeVisible();
  await expect.element(screen.getByText("Code: 410")).toBeVisible();
  expect(focusedId()).toBe("video-preload-button");
  expect(callback).not.toHaveBeenCalled();
  await press("enter");
  expect(callback.mock.calls).toEqual([[{ success: false, error: null, payload: FILM }]]);
});

test("nothing more happens for a viewer who has gone back", async () => {
  let answer = (_: Response) => {};
  const { callback, screen } = await open(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  await expect.poll(() => fetch).toHaveBeenCalled();
  await screen.unmount();
  answer(Response.json({ entry: [{ title: "The film" }] }));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(callback).not.toHaveBeenCalled();
});
