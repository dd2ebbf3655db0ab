import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { ActionsContext } from "@sunvale/rendering/actions/actionsContext";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { createContext } from "react";
import { View, type ViewStyle } from "react-native";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { Player } from "../../core/instance/Player";
import type { PlayerState } from "../../core/model";
import { PlayerStateContext } from "../../core/PlayerStateContext";
import { playerManager } from "../../core/playerManager";
import type { TransportControlsProps } from "../../default-player/controlsPort";
import { PLAYED } from "../../default-player/testing/scriptedFilm";
import { keepControlsShown } from "../testing/keepControlsShown";
import { Button } from "./buttons/Button";
import { CastButton } from "./buttons/CastButton";
import { PlayerControls } from "./PlayerControls";

interface Options extends Partial<TransportControlsProps> {
  state?: PlayerState;
  plugins?: PluginRecord[];
  style?: ViewStyle;
}

/** Draws the controls of a film that changes only as the test says. */
async function drawControls({ state = {}, plugins = [], style, ...props }: Options = {}) {
  const { Stage } = createStage({ isTV: false, plugins });
  const jumps: number[] = [];
  const now: PlayerState = { paused: false, buffering: true, ...state };
  class Film extends Player {
    override getState = () => now;
    override seekTo = (position: number) => void jumps.push(position);
  }
  const film = new Film({ listener: {} });
  playerManager.registerPlayer({ id: "film", playerController: film });
  const actions = Object.fromEntries(plugins.map((plugin) => [plugin.identifier, plugin]));
  const screen = await render(
    <Stage>
      <ActionsContext value={{ actions }}>
        <PlayerStateContext value={{ playerId: "film" }}>
          <View style={[{ width: 844, height: 390 }, style]}>
            <PlayerControls
              {...PLAYED}
              configuration={{}}
              docked={false}
              playerContent={PLAYED.entry}
              playerDimensions={{ width: 844, height: 390 }}
              {...props}
            />
          </View>
        </PlayerStateContext>
      </ActionsContext>
    </Stage>,
  );
  return { ...screen, film, jumps };
}

const controls = page.getByTestId("transport-controls");

beforeEach(async () => {
  keepControlsShown();
  // The controls are 844 x 390. With the margin around them, the page cannot scroll, which would end a touch.
  await resizeWindow(860, 406);
});
afterEach(() => {
  vi.restoreAllMocks();
  playerManager.unregisterPlayer("film");
});

test("controls that open locked keep the phone's turns from the film for as long as they are there", async () => {
  const locks: boolean[] = [];
  const hear = ({ locked }: { locked: boolean }) => void locks.push(locked);
  playerManager.on("toggleLock", hear);
  const { unmount } = await drawControls({
    configuration: { lock_controls_when_player_opens: true },
  });
  const overlay = page.getByTestId("lock-overlay");
  await expect.element(overlay).toBeVisible();
  await expect.element(overlay).toHaveRole("button");
  await unmount();
  playerManager.removeHandler("toggleLock", hear);
  expect(locks).toEqual([true, false]);
});

test("an advert has the touches for itself until it asks for the controls", async () => {
  await drawControls({ state: { isAd: true } });
  const touch = () => {
    const touched = controls.elements();
    for (const element of touched)
      element.dispatchEvent(new MouseEvent("click", { bubbles: true }));
    return touched;
  };
  await expect.poll(touch).toHaveLength(0);
  playerManager.invokeHandler("ad-tapped", {});
  await expect.element(controls).toBeInTheDocument();
});

test("a player can add buttons of its own, in the sizes of the others", async () => {
  const value = () => null;
  const Share = () => (
    <Button icon="live" name="share" onPress={() => {}} size="smallMargins" value={value} />
  );
  await drawControls({ extraButtons: [Share] });
  const button = page.getByTestId("transport-button-share").element();
  const { margin, width } = getComputedStyle(button);
  expect([margin, width]).toEqual(["20px 0px", "40px"]);
});

test.each([
  ["in the modal", true, 1],
  ["with a screen of its own", false, 0],
])("a film %s can leave full screen, or not", async (_, isModal, buttons) => {
  await drawControls({ state: { fullscreen: true, isModal } });
  expect(page.getByTestId("transport-button-minimize").elements()).toHaveLength(buttons);
});

test("in full screen, texts that a phone enlarges are not cut off", async () => {
  const large = ["ios", "android"].flatMap((system) => [
    [`scrub_fontsize_${system}`, 26],
    [`title_lineheight_${system}`, 36],
    [`subtitle_lineheight_${system}`, 36],
  ]);
  const { film } = await drawControls({
    state: { fullscreen: true, isModal: true, buffering: false },
    configuration: { title: true, subtitle: true, ...Object.fromEntries(large) },
    playerContent: { ...PLAYED.entry, title: "The film", summary: "Its summary" },
  });
  film.onTimeUpdate({ currentTime: 3725, duration: 7325, seekableDuration: 7325 });
  await expect.element(page.getByText("01:02:05")).toBeVisible();
  const find = (text: string) => page.getByText(text).element() as HTMLElement;
  const roomLeft = ["01:02:05", "02:02:05"].map((text) => {
    const { parentElement, offsetWidth } = find(text);
    return Number(parentElement?.offsetWidth) - offsetWidth;
  });
  expect(roomLeft).toEqual([0, 0]);
  expect(find("Its summary").offsetHeight).toBe(36);
});

test("a thumb that leaves full screen does not reach the lock beside that button", async () => {
  await drawControls({
    state: { fullscreen: true, isModal: true },
    configuration: { lock_enabled: true },
  });
  const placeOf = (name: string) =>
    page.getByTestId(`transport-button-${name}`).element().getBoundingClientRect();
  expect(placeOf("minimize").left - placeOf("lock").right).toBe(10);
});

test("a touch of the bar jumps, and leaves the controls where they can be touched next", async () => {
  const { film, jumps } = await drawControls({ state: { buffering: false } });
  const pause = vi.spyOn(film, "pause").mockReturnValue();
  film.onTimeUpdate({ currentTime: 1, duration: 100, seekableDuration: 100 });
  const findThumb = () =>
    [...controls.element().querySelectorAll("div")].find(
      ({ offsetWidth, offsetHeight, style }) =>
        offsetWidth === 16 && offsetHeight === 16 && style.opacity === "1",
    );
  await expect.poll(findThumb, { message: "the bar has been measured" }).toBeDefined();
  await page.elementLocator(findThumb()?.parentElement ?? document.body).click();
  await expect.poll(() => jumps).toHaveLength(1);
  await page.getByTestId("transport-button-pause").click();
  expect(pause).toHaveBeenCalledOnce();
});

test("a viewer behind a live stream's edge can return there, if its window is long enough to seek in", async () => {
  const configuration = {
    liveSeekingEnabled: true,
    live_badge_enabled: true,
    minimumAllowedSeekableDurationInSeconds: 300,
  };
  const { film, jumps } = await drawControls({ configuration });
  const badge = page.getByTestId("live-badge");
  const report = (seekableDuration: number) =>
    film.onTimeUpdate({ currentTime: 60, duration: 0, seekableDuration, isLive: true });
  report(299);
  await expect.element(badge).toHaveAttribute("aria-disabled", "true");
  report(300);
  await expect.element(badge).not.toHaveAttribute("aria-disabled");
  await badge.click();
  expect(jumps).toEqual([0]);
});

test("the docked film leads to the next one while that is counted down to", async () => {
  const module = {
    useTotalDuration: () => 15,
    useConfiguration: () => ({
      configurationFields: { circular_progress_color_for_miniplayer: "rgb(1, 2, 3)" },
    }),
  };
  const onDismissPlayNext = vi.fn();
  await drawControls({
    docked: true,
    isRunningPlayNext: true,
    onDismissPlayNext,
    plugins: [{ name: "next", identifier: "next", type: "player_overlay", module }],
  });
  const button = page.getByTestId("transport-button-play_next");
  expect(button.element().querySelector("[stroke='rgb(1, 2, 3)']")).not.toBeNull();
  await button.click();
  expect(onDismissPlayNext).toHaveBeenCalledOnce();
});

function action(identifier: string, isSupported = true, invokeAction = () => {}): PluginRecord {
  const context = createContext({
    isActionSupported: () => isSupported,
    initialEntryState: () => ({
      asset: () => <View style={{ width: 40, height: 40 }} testID={identifier} />,
    }),
    invokeAction,
  });
  return { name: identifier, identifier, type: "action", module: { context } };
}

test("a touch in the place of a hidden action does nothing to the film", async () => {
  const keep = vi.fn();
  await drawControls({
    plugins: [action("keep", true, keep)],
    configuration: { player_action_buttons: "keep", lock_controls_when_player_opens: true },
  });
  const button = page.getByTestId("keep");
  await button.click({ force: true });
  playerManager.invokeHandler("toggleLock", { locked: false });
  await button.click();
  expect(keep).toHaveBeenCalledOnce();
});

test("the languages cover the screen, wherever on it the film lies", async () => {
  await drawControls({ style: { marginLeft: 100, marginTop: 200 } });
  playerManager.invokeHandler("subtitle");
  const corner = () => {
    const { x = 0, y = 0 } = page.getByText("Audio").element().getBoundingClientRect();
    return [x, y];
  };
  await expect.poll(corner).toEqual([24, 20]);
});

test("only closing the languages makes a film play on, also one that still waits for its pictures", async () => {
  const { film } = await drawControls({ state: { buffering: true } });
  const pause = vi.spyOn(film, "pause").mockReturnValue();
  const play = vi.spyOn(film, "play").mockReturnValue();
  playerManager.invokeHandler("subtitle");
  await expect.poll(() => pause.mock.calls.length).toBe(1);
  // As after a return to the app.
  playerManager.invokeHandler("play");
  expect(pause).toHaveBeenCalledTimes(2);
  await page.getByTestId("language-overlay-close").click();
  await expect.poll(() => play.mock.calls.length).toBe(1);

  const subtitles = [{ id: "en", trackType: "text" as const }];
  film.getState = () => ({ paused: true, buffering: false, subtitles });
  playerManager.invokeHandler("tracksChanged", {});
  await expect.element(page.getByTestId("transport-button-subtitle")).toBeInTheDocument();
  expect(play).toHaveBeenCalledOnce();
});

test("two of the app's actions are offered, unless they do not support the film", async () => {
  const plugins = [action("keep"), action("load", false), action("share")];
  await drawControls({ plugins, configuration: { player_action_buttons: "keep, load, share" } });
  await expect.element(page.getByTestId("keep")).toBeInTheDocument();
  for (const name of ["load", "share"]) expect(page.getByTestId(name).elements()).toHaveLength(0);
});

test("a film can be cast as soon as there is a device nearby", async () => {
  let state = "NoDevicesAvailable";
  const listeners = new Set<() => void>();
  const module = {
    getCastState: async () => state,
    CAST_STATE_CHANGED: "changed",
    EventEmitter: {
      addListener: (_: string, listener: () => void) => listeners.add(listener),
      removeListener: (_: string, listener: () => void) => listeners.delete(listener),
    },
    Component: ({ origin }: { origin: string }) => <View testID={`cast-${origin}`} />,
  };
  const { Stage } = createStage({
    isTV: false,
    plugins: [{ name: "cast", identifier: "chromecast_kf", type: "general", module }],
  });
  const { unmount } = await render(
    <Stage>
      <CastButton size="small" />
    </Stage>,
  );
  const face = page.getByTestId("cast-Player");
  expect(face.elements()).toHaveLength(0);
  state = "NotConnected";
  for (const listener of listeners) listener();
  await expect.element(face).toBeInTheDocument();
  await unmount();
  expect(listeners.size).toBe(0);
});
