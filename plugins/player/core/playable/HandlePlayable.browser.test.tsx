import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { PlayerControllerProps } from "../model";
import { HandlePlayable } from "./HandlePlayable";

const FILM = { id: "film", type: { value: "video" } };

const Film = ({ style }: PlayerControllerProps) => <p>{`here at ${style.width}`}</p>;
const CastFilm = ({ item }: { item: typeof FILM }) => <p>{`${item.id} elsewhere`}</p>;

const player: PluginRecord = { name: "p", identifier: "p", type: "player", module: Film };

function createCastPlugin() {
  let state = "Connected";
  const listeners = new Set<() => void>();
  const module = {
    isCasting: () => false,
    getCastState: async () => state,
    CAST_STATE_CHANGED: "changed",
    EventEmitter: {
      addListener: (_name: string, listener: () => void) => void listeners.add(listener),
      removeListener: (_name: string, listener: () => void) => void listeners.delete(listener),
    },
    CastHandler: CastFilm,
  };
  const plugin: PluginRecord = { name: "c", identifier: "chromecast_kf", type: "general", module };
  const change = (next: string) => {
    state = next;
    for (const listener of listeners) listener();
  };
  return { plugin, change, listeners };
}

const operations = {
  resetPlayNextItem() {},
  isVideoModalDocked: () => false,
  closeVideoModal: vi.fn(),
};

test("a film plays on the device that the app casts to, for as long as it does", async () => {
  const { plugin, change, listeners } = createCastPlugin();
  const { Stage } = createStage({ navigator: operations, plugins: [player, plugin] });
  const view = await render(<HandlePlayable isModal={false} item={FILM} mode="FULLSCREEN" />, {
    wrapper: Stage,
  });
  await expect.element(view.getByText("film elsewhere")).toBeVisible();
  change("NotConnected");
  await expect.element(view.getByText("here at 1920")).toBeVisible();
  expect(view.getByText("film elsewhere").elements()).toEqual([]);
  await view.unmount();
  expect(listeners.size).toBe(0);
});

test("a film in the video modal has the modal's size and leaves it open", async () => {
  operations.closeVideoModal.mockClear();
  const { Stage } = createStage({ navigator: operations, plugins: [player] });
  const view = await render(
    <HandlePlayable isModal item={FILM} modalHeight={180} modalWidth={320} mode="MAXIMIZED" />,
    { wrapper: Stage },
  );
  await expect.element(view.getByText("here at 320")).toBeVisible();
  expect(operations.closeVideoModal).not.toHaveBeenCalled();
});
