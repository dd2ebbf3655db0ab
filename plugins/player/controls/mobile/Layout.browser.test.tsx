import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import { createListeners } from "@sunvale/host/listeners";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { View } from "react-native";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { Player } from "../../core/instance/Player";
import { playerManager } from "../../core/playerManager";
import { Layout } from "./Layout";
import type { ControlsPlayerState, LayoutProps } from "./model";

const [WIDTH, HEIGHT] = [844, 390];

interface Options extends Partial<Omit<LayoutProps, "playerState">> {
  state?: Partial<ControlsPlayerState>;
  isAd?: boolean;
  configuration?: Record<string, unknown>;
}

/** Draws the controls over a film in a given state. */
async function drawLayout({ state, isAd = false, configuration = {}, ...props }: Options) {
  const { Stage } = createStage({ isTV: false });
  let now: ControlsPlayerState = {
    currentTime: 60,
    duration: 3600,
    seekableDuration: 3600,
    isLive: false,
    isBuffering: false,
    isPaused: false,
    ...state,
  };
  const { currentTime = 0, isLive } = now;
  const film = new Player({ listener: {} });
  film.getState = () => ({ isAd });
  film.setPlaybackState({
    currentTime: currentTime ?? 0,
    duration: now.duration ?? 0,
    seekableDuration: now.seekableDuration ?? 0,
    isLive: isLive ?? false,
  });
  playerManager.registerPlayer({ id: "film", playerController: film });

  const reports = createListeners<void>();
  const value = vi.fn((key: string) => configuration[key] ?? null);
  const onPlayerSeek = vi.fn();
  await render(
    <Stage>
      <View style={{ width: WIDTH, height: HEIGHT }}>
        <Layout
          actionButtons={[]}
          isRunningPlayNext={false}
          keepAlive={() => {}}
          languageData={null}
          layoutState={{ inline: true, docked: false, isModal: true }}
          onDismissPlayNext={() => {}}
          onForceLive={() => {}}
          onPlayerSeek={onPlayerSeek}
          playerContent={{ id: "film", title: "A film" }}
          playerDimensions={{ width: WIDTH, height: HEIGHT }}
          playerState={{ get: () => now, subscribe: reports.subscribe }}
          value={value}
          visible
          {...props}
        />
      </View>
    </Stage>,
  );
  return {
    value,
    onPlayerSeek,
    report(news: Partial<ControlsPlayerState>) {
      now = { ...now, ...news };
      reports.send();
    },
  };
}

beforeEach(() => resizeWindow(WIDTH, HEIGHT));
afterEach(() => void playerManager.unregisterPlayer("film"));

/** What screen readers say of each button. */
const buttons = () =>
  page
    .getByRole("button")
    .elements()
    .map((button) => button.getAttribute("aria-label") ?? button.textContent);

const LIVE = { isLive: true, duration: 0, currentTime: 30 };
const SEEKING = { liveSeekingEnabled: true, live_badge_enabled: true };
const FULL_SCREEN = { inline: false, docked: false, isModal: true };
const DOCKED = { inline: false, docked: true, isModal: true };

test.each<[string, Options, string[]]>([
  ["a film", {}, ["down", "rewind", "pause", "forward", "maximize"]],
  [
    "a film that waits",
    { state: { isBuffering: true, isPaused: true, duration: 0 } },
    ["down", "buffering", "maximize"],
  ],
  ["an advert", { isAd: true, layoutState: FULL_SCREEN }, ["pause", "maximize"]],
  [
    "a channel",
    { state: LIVE, configuration: { liveSeekingEnabled: false } },
    ["down", "pause", "maximize"],
  ],
  [
    "a channel with a past",
    { state: LIVE, configuration: SEEKING },
    ["down", "rewind", "pause", "forward", "maximize"],
  ],
  [
    "a film that ends in its bar",
    {
      layoutState: DOCKED,
      isRunningPlayNext: true,
      playerContent: { title: "A film" },
      configuration: { docked_player_title: true },
    },
    ["A film", "play next", "close"],
  ],
])("%s has the buttons that act on it", async (_, options, expected) => {
  await drawLayout(options);
  expect(buttons()).toEqual(expected);
});

test("a film that buffers shows so even while its controls are hidden", async () => {
  const { report } = await drawLayout({ visible: false, state: { isBuffering: true } });
  const opacities = () =>
    [...document.querySelectorAll("[role=progressbar]")].map(
      ({ parentElement }) => parentElement && getComputedStyle(parentElement).opacity,
    );
  await expect.poll(opacities).toContain("1");
  report({ isBuffering: false });
  await expect.poll(opacities).toEqual([]);
});

/** The bar takes touches only after it has been measured; then it follows a drag. */
const isReady = () =>
  [...document.querySelectorAll("div")].some(
    (part) => part.offsetWidth === 16 && getComputedStyle(part).opacity === "1",
  );

/** Drags from the bar's middle; the returned function lifts the finger. */
async function slideTo(share: number) {
  await expect.poll(isReady).toBe(true);
  const y = HEIGHT - 10;
  const target = document.elementFromPoint(WIDTH / 2, y);
  const send = (type: string, x: number, button: number) =>
    target?.dispatchEvent(
      new MouseEvent(type, { bubbles: true, buttons: button, clientX: x, clientY: y }),
    );
  const settle = () => new Promise(requestAnimationFrame);
  send("mousedown", WIDTH / 2, 1);
  await settle();
  send("mousemove", WIDTH * share, 1);
  await settle();
  return () => send("mouseup", WIDTH * share, 0);
}

test("the bar stays where it was dragged until the film has followed", async () => {
  const { onPlayerSeek, report } = await drawLayout({});
  const times = page.getByTestId("progress-times");
  await expect.element(times).toHaveTextContent("01:00 / 01:00:00");
  const lift = await slideTo(0.75);
  await expect.element(times).toHaveTextContent(/^4\d:/);
  report({ currentTime: 61 });
  await expect.element(times).toHaveTextContent(/^4\d:/);
  lift();
  await expect.poll(() => onPlayerSeek.mock.calls).toEqual([[expect.closeTo(2700, -2.5)]]);
  await expect.element(times).toHaveTextContent(/^4\d:/);
  report({ currentTime: 2701 });
  await expect.element(times).toHaveTextContent("45:01 / 01:00:00");
  await times.click();
  await expect.element(times).toHaveTextContent("45:01 / -14:59");
});

test.each([
  ["below the picture", {}, "maximize"],
  [
    "on the full screen",
    { layoutState: FULL_SCREEN, configuration: { lock_enabled: true } },
    "lock",
  ],
])(
  "the room for a finger around the bar leaves its neighbours theirs: %s",
  async (_, options, name) => {
    await drawLayout(options);
    await expect.poll(isReady).toBe(true);
    const button = document.querySelector(`[data-testid="transport-button-${name}"]`);
    const { left, width, top, height } = button?.getBoundingClientRect() ?? new DOMRect();
    const touched = [0.05, 0.5, 0.95].map((share) =>
      button?.contains(document.elementFromPoint(left + width / 2, top + height * share)),
    );
    expect(touched).toEqual([true, true, true]);
  },
);

test("a channel goes back to as long before its edge as its bar is dragged", async () => {
  const { onPlayerSeek } = await drawLayout({ state: LIVE, configuration: SEEKING });
  const lift = await slideTo(0.75);
  lift();
  await expect.poll(() => onPlayerSeek.mock.calls).toEqual([[expect.closeTo(900, -2.5)]]);
});

test("a film's times redraw only its bar, and nothing while the controls are hidden", async () => {
  const asked = async (visible: boolean) => {
    const { value, report } = await drawLayout({ visible, layoutState: FULL_SCREEN });
    value.mockClear();
    report({ currentTime: 61 });
    await new Promise(requestAnimationFrame);
    return new Set(value.mock.calls.map(([key]) => key.replace(/_.*/, "")));
  };
  expect(await asked(false)).toEqual(new Set());
  expect(await asked(true)).toEqual(new Set(["scrub"]));
});
