/*
 * Opens the preload screen with a stubbed `fetch` and checks what the viewer sees and what the
 * caller is told. One group of tests follows a refused request up to the viewer's confirmation;
 * the other leaves while a request is still open.
 */
import { createStage, focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { afterEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { VideoPreloadScreen } from "./VideoPreloadScreen";

afterEach(() => vi.unstubAllGlobals());

/**
 * The loading view is hidden, so anything that appears on the screen belongs to the failure.
 */
const FILM = {
  id: "film",
  hideLoadingVideoPreloadHook: true,
  link: { href: "https://feeds.example/film" },
};

type Answer = (...request: Parameters<typeof fetch>) => Response | Promise<Response>;

async function open(answer: Answer, data: object = { enable_fetch_entry: true }) {
  vi.stubGlobal("fetch", vi.fn(answer));
  const { Stage } = createStage();
  const callback = vi.fn();
  const hookPlugin = { id: "preload", data };
  const screen = await render(
    <Stage>
      <VideoPreloadScreen callback={callback} hookPlugin={hookPlugin} payload={FILM} />
    </Stage>,
  );
  return { callback, screen };
}

// The HTTP status is 400 in both rows. A status in the body wins over it, hence 410 in the first
// row; an empty body leaves 400 and the general message.
test.each([
  ["The film has gone", { status: 410, message: "The film has gone" }, 410],
  ["Cannot play stream", {}, 400],
])("the viewer reads why a film cannot play, and goes back: %s", async (reason, refusal, code) => {
  const { callback, screen } = await open(() => Response.json(refusal, { status: 400 }));
  await expect.element(screen.getByText(reason)).toBeVisible();
  await expect.element(screen.getByText(`Code: ${code}`)).toBeVisible();
  expect(focusedId()).toBe("video-preload-button");
  // Showing the failure must not answer the hook; only the viewer's key press does.
  expect(callback).not.toHaveBeenCalled();
  await press("enter");
  expect(callback.mock.calls).toEqual([[{ success: false, error: null, payload: FILM }]]);
});

test("the request of a viewer who goes back is cancelled, and nothing more happens", async () => {
  let request: AbortSignal | null | undefined;
  // A film whose stream cannot be signed plays all the same, if somebody still waits for it.
  const signing = { enable_signer_api: true, signer_source: { source: FILM.link.href } };
  const { callback, screen } = await open((_, options) => {
    request = options?.signal;
    // Stays open until it is aborted and then rejects with the signal's reason, as a real `fetch`
    // does.
    return new Promise((_resolve, reject) => {
      request?.addEventListener("abort", () => reject(request?.reason));
    });
  }, signing);
  // The value is undefined until the request goes out, so false shows that it has started and is
  // still running.
  await expect.poll(() => request?.aborted).toBe(false);
  await screen.unmount();
  expect(request?.aborted).toBe(true);
  // Leaves time for the rejected request to pass through the remaining steps, where a wrong call
  // of the callback would happen.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(callback).not.toHaveBeenCalled();
});
