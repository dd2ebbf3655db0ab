import {
  DisplayStateContext,
  PlayerContentContext,
} from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { useContext, useEffect, useState } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import { Player } from "../instance/Player";
import type { PlayerControllerProps } from "../model";
import { playerManager } from "../playerManager";
import { PlayerController, type PlayerControllerOptions } from "./PlayerController";

const FILM: FeedEntry = { id: "film", title: "A film", type: { value: "video" } };
const NEXT: FeedEntry = { id: "next", title: "The next film" };
const SERIES = { ...FILM, extensions: { play_next_feed_url: "feed" } };

/** The props of each time that the plugin was drawn. */
const drawn: PlayerControllerProps[] = [];

/** A player plugin that registers its player. */
function Film(props: PlayerControllerProps) {
  const [player] = useState(() => new Player({ listener: props }));
  const { playerId: id } = props;
  useEffect(() => {
    playerManager.registerPlayer({ id, playerController: player });
    return () => void playerManager.unregisterPlayer(id);
  }, [id, player]);
  drawn.push(props);
  return <p>the film</p>;
}

/** Shows the state that the app has of the player. */
function Display() {
  const { displayState, setDisplayState } = useContext(DisplayStateContext.baseContext);
  const { playerContent } = useContext(PlayerContentContext.baseContext);
  return (
    <button data-testid="display" onClick={() => setDisplayState("PLAYER")} type="button">
      {`${displayState} ${memberOf(playerContent, "id") ?? "-"}`}
    </button>
  );
}

const overlay: PluginRecord = {
  name: "overlay",
  identifier: "overlay",
  type: "player_overlay",
  module: { useTotalDuration: () => 15, prefetchFeed: vi.fn() },
};

interface Options extends Partial<PlayerControllerOptions> {
  os?: string;
  next?: FeedEntry;
  /** The entry in the video modal. Its film may have another id. */
  opened?: FeedEntry;
}

async function open({ os, next, opened, ...options }: Options = {}) {
  const asked: string[] = [];
  const note =
    (name: string) =>
    (item?: unknown): void =>
      void asked.push([name, memberOf(item, "id")].filter(Boolean).join(" "));
  const navigator: Partial<Navigator> = {
    goBack: note("back"),
    replaceTop: vi.fn(note("on to")),
    hideNavBar: note("hide menu"),
    showNavBar: note("show menu"),
    closeVideoModal: note("close modal"),
    minimiseVideoModal: note("minimise"),
    maximiseVideoModal: note("maximise"),
    fullscreenVideoModal: note("full screen"),
    isVideoModalDocked: () => false,
    resetPlayNextItem: () => {},
    videoModalState: {
      visible: opened !== undefined,
      mode: "FULLSCREEN",
      item: opened ?? null,
      playNextItem: next ?? null,
      playNextItemUrl: null,
    },
  };
  const { Stage, host } = createStage({ os, navigator, plugins: [overlay] });
  const Shared = DisplayStateContext.withProvider(
    PlayerContentContext.withProvider((own: Partial<PlayerControllerOptions>) => (
      <>
        <Display />
        <PlayerController
          isModal={false}
          item={FILM}
          mode="FULLSCREEN"
          Player={Film}
          style={{ width: 1920, height: 1080 }}
          {...own}
        />
      </>
    )),
  );
  const draw = (own: Partial<PlayerControllerOptions>) => (
    <Stage>
      <Shared {...own} />
    </Stage>
  );
  const view = await render(draw(options));
  return {
    view,
    host,
    navigator,
    /** The navigator's calls since the last look. */
    news: () => asked.splice(0),
    change: (own: Partial<PlayerControllerOptions>) => view.rerender(draw({ ...options, ...own })),
  };
}

const film = () => playerManager.getInstanceController();

/** Moves the film to a position, in seconds of its ten minutes. */
const reach = (currentTime: number) =>
  film()?.onTimeUpdate({ currentTime, duration: 600, seekableDuration: 600, isLive: false });

const wait = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

beforeEach(() => void drawn.splice(0));

test("an open film hides the menu, and reports its closing while its player still exists", async () => {
  const { view, news } = await open();
  const display = view.getByTestId("display");
  await expect.element(display).toHaveTextContent("HUD film");
  expect(news()).toEqual(["hide menu"]);

  const heard: unknown[] = [];
  const { playerId } = drawn[0] ?? {};
  const onClose = (event: unknown) => heard.push(event, film()?.isCellPlayer());
  playerManager.on("player_did_close", onClose);
  await view.unmount();
  playerManager.removeHandler("player_did_close", onClose);
  expect(heard).toEqual([{ playerId, item: FILM }, false]);
  expect(news()).toEqual(["show menu"]);
});

test("another film in the same player is reported, and does not close it", async () => {
  const { change } = await open();
  const told: string[] = [];
  const onSource = ({ item }: { item: FeedEntry }) => void told.push(String(item.id));
  const onClose = () => void told.push("closed");
  playerManager.on("source_changed", onSource).on("player_did_close", onClose);
  await change({ item: NEXT });
  playerManager
    .removeHandler("source_changed", onSource)
    .removeHandler("player_did_close", onClose);
  expect(told).toEqual(["next"]);
  expect(film()).not.toBeNull();
});

test.each([
  ["full screen on its own", { mode: "FULLSCREEN", isModal: false }, ["maximise"], false],
  ["full screen in the modal", { mode: "FULLSCREEN", isModal: true }, ["maximise"], true],
  ["in the modal", { mode: "MAXIMIZED", isModal: true }, ["minimise"], true],
  ["docked", { mode: "MINIMIZED", isModal: true }, [], false],
] as const)("Back on a film %s", async (_place, options, asked, isHandled) => {
  const { host, news } = await open(options);
  news();
  expect(host.backHandlers.emit()).toBe(isHandled);
  expect(news()).toEqual(asked);
});

test("a film that fails says so and closes once, however often it fails", async () => {
  const { view, news } = await open();
  news();
  playerManager.invokeHandler("error", new Error("one"));
  playerManager.invokeHandler("error", new Error("two"));
  await expect.element(view.getByText("Cannot play stream")).toBeVisible();
  await expect.element(view.getByText("the film")).not.toBeInTheDocument();
  expect(news()).toEqual([]);
  await wait(1000);
  playerManager.close();
  expect(news()).toEqual(["back"]);
});

test("a film that fails says so whatever its player reports after that, until another film starts", async () => {
  const { view, change } = await open();
  playerManager.invokeHandler("error", new Error("gone"));
  playerManager.invokeHandler("pause");
  await expect.element(view.getByText("Cannot play stream")).toBeVisible();
  await change({ item: NEXT });
  await expect.element(view.getByText("the film")).toBeVisible();
  await expect.element(view.getByText("Cannot play stream")).not.toBeInTheDocument();
});

test("a viewer who leaves a failed film is not sent back a second time", async () => {
  const { view, news } = await open({ Player: undefined });
  await expect.element(view.getByText("Cannot play stream")).toBeVisible();
  await view.unmount();
  news();
  await wait(1000);
  expect(news()).toEqual([]);
});

test.each([
  ["offered", NEXT],
  ["due, and not known yet", undefined],
])(
  "the film is drawn anew when the next one is %s, not for its times or the controls",
  async (...row) => {
    const [, next] = row;
    const { view } = await open({ item: SERIES, next });
    playerManager.invokeHandler("play");
    await expect.poll(() => drawn.at(-1)?.rate).toBe(1);
    const before = drawn.length;
    for (const second of [100, 101, 583]) reach(second);
    await view.getByTestId("display").click();
    await expect.element(view.getByTestId("display")).toHaveTextContent("PLAYER film");
    expect(drawn).toHaveLength(before);
    reach(584);
    await expect.poll(() => drawn.at(-1)?.isPlayNextDue).toBe(true);
    expect(drawn.at(-1)?.isRunningPlayNext).toBe(next !== undefined);
    reach(300);
    await expect.poll(() => drawn.at(-1)?.isPlayNextDue).toBe(false);
    expect(drawn.at(-1)?.isRunningPlayNext).toBe(false);
    expect(drawn).toHaveLength(before + 2);
  },
);

test.each([
  ["closes without a next one", 590, undefined, ["back"]],
  ["leads to the next one, once", 590, NEXT, ["on to next"]],
  ["closes when nothing was offered", 100, NEXT, ["back"]],
  ["leads to its beginning if it follows itself", 590, SERIES, []],
  ["leads to its beginning if it follows itself in the modal", 590, NEXT, [], NEXT],
])("the end of a film %s", async (_end, second, next, asked, opened?: FeedEntry) => {
  const { news } = await open({ item: SERIES, next, opened });
  news();
  reach(second);
  playerManager.invokeHandler("ended");
  reach(591);
  playerManager.invokeHandler("ended");
  expect(news()).toEqual(asked);
});

test("an error after the end of a film leaves the next one time to open", async () => {
  const { view, news, navigator } = await open({ item: SERIES, next: NEXT });
  news();
  reach(590);
  playerManager.invokeHandler("ended");
  playerManager.invokeHandler("error", new Error("gone"));
  await wait(1000);
  await expect.element(view.getByText("the film")).toBeVisible();
  expect(view.getByText("Cannot play stream").elements()).toEqual([]);
  expect(news()).toEqual(["on to next"]);
  vi.mocked(navigator.replaceTop)?.mock.lastCall?.[1]?.onRefused?.();
  expect(news()).toEqual(["back"]);
});

test("a film that has ended closes after all when the next one does not open", async () => {
  const { news, navigator } = await open({ item: SERIES, next: NEXT });
  news();
  reach(590);
  drawn.at(-1)?.onDismissPlayNext();
  playerManager.invokeHandler("ended");
  expect(news()).toEqual(["on to next"]);
  vi.mocked(navigator.replaceTop)?.mock.lastCall?.[1]?.onRefused?.();
  expect(news()).toEqual(["back"]);
});

test("a film counts as watched once the next one has opened, not if another one has", async () => {
  const watched = vi.fn();
  playerManager.on("watched", watched);
  const { change } = await open({ item: SERIES, next: NEXT });
  const goOnTo = async (item: FeedEntry) => {
    reach(590);
    drawn.at(-1)?.onDismissPlayNext();
    expect(watched).not.toHaveBeenCalled();
    await change({ item });
  };
  await goOnTo({ ...FILM, id: "other" });
  await change({ item: SERIES });
  await goOnTo(NEXT);
  playerManager.removeHandler("watched", watched);
  expect(watched.mock.calls).toEqual([[{ item: SERIES }]]);
});

test.each([
  ["where the film was left", "120", false, 120],
  ["nowhere at its beginning", "0", false, undefined],
  ["nowhere without a number", "soon", false, undefined],
  ["nowhere when the film starts elsewhere", "120", true, undefined],
])("a player that cannot resume is led %s", async (_way, resumeTime, ignores, position) => {
  await open({ item: { ...FILM, extensions: { resumeTime } } });
  const seekTo = vi.fn();
  Object.assign(film() ?? {}, { getContinueWatchingOffset: undefined, seekTo });
  const report = { currentTime: 0, duration: 600, ignoreContinueWatching: ignores };
  playerManager.invokeHandler("load", report);
  expect(seekTo.mock.lastCall?.[0]).toBe(position);
});

test("what can only be heard is shown from the start on Android TV, elsewhere once it plays", async () => {
  const item = { ...FILM, type: { value: "audio" }, summary: "Only sound" };
  const television = await open({ item });
  await expect.element(television.view.getByText("Only sound")).toBeVisible();
  await television.view.unmount();

  const { view } = await open({ item, os: "lg_tv" });
  await expect.element(view.getByText("the film")).toBeVisible();
  expect(view.getByText("Only sound").elements()).toEqual([]);
  playerManager.invokeHandler("play");
  await expect.element(view.getByText("Only sound")).toBeVisible();
});
