/*
 * Tests in a real browser window how the player reacts when a device is turned, and which
 * orientations it asks the host for. The play helper sizes the window, installs a host and draws
 * the hook. From there, turn sends orientation events through the host and send passes player
 * events to the manager. Results are read from two places: the fullscreen list holds the requests
 * to enter or leave full screen, and allowed returns the orientations requested since it was last
 * called.
 */
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { ORIENTATIONS, printOrientation } from "@sunvale/foundation/device/orientation";
import { resizeWindow } from "@sunvale/foundation/device/testing/resizeWindow";
import { merge } from "@sunvale/foundation/store/appData";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { beforeEach, expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import type { PlayerManagerEvent, PlayerManagerEvents } from "../../core/events";
import { playerManager } from "../../core/playerManager";
import {
  orientationWasChangedFromPortraitToLandscape as laidDown,
  orientationWasChangedFromLandscapeToLandscape as lies,
  orientationWasChangedFromLandscapeToPortrait as stoodUp,
} from "./transitions";
import { useOrientationEffect } from "./useOrientationEffect";

type Options = Parameters<typeof useOrientationEffect>[0];

const { unknown, portrait, landscapeLeft, landscapeSensor, portraitUpsideDown, allButUpsideDown } =
  ORIENTATIONS;

const DEVICES = {
  phone: { width: 390, height: 844, isTV: false },
  "upright tablet": { width: 820, height: 1180, isTV: false, isTabletPortrait: true },
  tablet: { width: 1180, height: 820, isTV: false },
  television: { width: 1920, height: 1080, isTV: true },
} as const;

/**
 * Replaced by each call of play, so turn and allowed work with the host of the latest player.
 */
let host: ReturnType<typeof createMemoryHost>;
let fullscreen: boolean[];

beforeEach(() => {
  fullscreen = [];
});

/** Draws a player in the video modal twice, since the kind of device is known only after the first time. */
async function play(device: keyof typeof DEVICES, options: Partial<Options> = {}) {
  // After the window size and isTV are taken out, appData holds only isTabletPortrait. It goes
  // both into the store and into the options of the hook, so the two agree.
  const { width, height, isTV, ...appData } = { isTabletPortrait: false, ...DEVICES[device] };
  await resizeWindow(width, height);
  host = createMemoryHost({ os: "android", isTV });
  installHost(host);
  const store = createOrvoStore();
  store.dispatch(merge(appData));
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <Provider store={store}>{children}</Provider>
  );
  const toggleFullscreen = (request: { fullscreen: boolean }) =>
    void fullscreen.push(request.fullscreen);
  // Later spreads win: the options of a rerender override those given to play, which override the
  // defaults.
  const draw = (changed?: Partial<Options>) =>
    useOrientationEffect({
      ...appData,
      docked: false,
      disable: false,
      toggleFullscreen,
      ...options,
      ...changed,
    });
  const { rerender, unmount, act } = await renderHook(draw, { wrapper });
  // A turn before the second drawing must have no effect, not even on a phone.
  turn(landscapeLeft);
  expect(fullscreen).toEqual([]);
  await rerender();
  const send = <Name extends PlayerManagerEvent>(
    name: Name,
    ...payload: PlayerManagerEvents[Name]
  ) => act(() => playerManager.invokeHandler(name, ...payload));
  return { rerender, unmount, send };
}

/**
 * The starting orientation is always unknown, so the expected results rest on where the turn ends
 * and on whether the device was physically moved.
 */
const turn = (toOrientation: number, physicalChange = true) =>
  host.events.send("orientationChange", {
    fromOrientation: unknown,
    toOrientation,
    physicalChange,
  });

/**
 * Empties the list while reading it, so each call returns only what was requested since the one
 * before.
 */
const allowed = () => host.sentEvents.splice(0).map(({ payload }) => payload.orientation);

test("turning a phone enters and leaves full screen", async () => {
  const { unmount } = await play("phone");
  turn(landscapeSensor);
  turn(portraitUpsideDown);
  turn(portrait, false);
  // Only the first of the three turns counts. Upside down changes nothing, and the turn to
  // portrait was not a physical one.
  expect(fullscreen.splice(0)).toEqual([true]);
  // Each of these leaves full screen, including an unknown orientation.
  for (const orientation of [portrait, unknown, allButUpsideDown]) turn(orientation);
  expect(fullscreen.splice(0)).toEqual([false, false, false]);
  await unmount();
  // The listener has to be gone after unmounting, or this turn would add an entry.
  turn(landscapeLeft);
  expect(fullscreen).toEqual([]);
});

test.each<[string, keyof typeof DEVICES, Partial<Options>, boolean[]]>([
  ["an upright tablet follows too", "upright tablet", {}, [true]],
  ["a tablet that lies has no need to", "tablet", {}, []],
  ["nor has a television", "television", {}, []],
  ["a docked film stays docked", "phone", { docked: true }, []],
  ["and one without full screen as it is", "phone", { disable: true }, []],
])("%s", async (_, device, options, expected) => {
  await play(device, options);
  turn(landscapeLeft);
  expect(fullscreen).toEqual(expected);
});

test("locked controls also lock the way that the film is shown, until it is closed", async () => {
  const { send } = await play("phone");
  await send("toggleLock", { locked: true });
  turn(landscapeLeft);
  expect(fullscreen).toEqual([]);
  await send("close");
  // Closing asks for portrait even while the controls are locked.
  expect(allowed()).toEqual([portrait]);
  await send("toggleLock", { locked: false });
  turn(landscapeLeft);
  expect(fullscreen).toEqual([true]);
});

test.each<[keyof typeof DEVICES, number[]]>([
  ["phone", [landscapeSensor, portrait, portrait, portrait]],
  ["tablet", []],
  ["television", []],
])("full screen is for a %s to be held as it should be", async (device, expected) => {
  const { rerender, unmount, send } = await play(device);
  await send("onFullscreenPlayerWillPresent");
  await send("onFullscreenPlayerWillDismiss");
  await send("ended");
  // From here on another film is about to follow, so the second "ended" arrives under a different
  // condition from the first.
  await rerender({ isRunningPlayNext: true });
  await send("ended");
  await send("close");
  await unmount();
  // Calls the manager directly, as the component is already gone. A handler that was still
  // registered would add another portrait to the phone's list.
  playerManager.invokeHandler("close");
  expect(allowed()).toEqual(expected);
});

test.each<[keyof typeof DEVICES, number[]]>([
  ["phone", [landscapeSensor, portrait]],
  ["upright tablet", [landscapeSensor, portrait]],
  ["tablet", []],
])("a %s is held as before once a film in full screen is docked", async (device, expected) => {
  const { rerender, send, unmount } = await play(device);
  await send("onFullscreenPlayerWillPresent");
  await rerender({ docked: true });
  expect(allowed()).toEqual(expected);
  await unmount();
  // Installs a fresh host, so the last check sees only the requests of this second film.
  await play(device, { docked: true });
  expect(allowed(), "the next film begins docked").toEqual([]);
});

test("a turn is known by where it began and ended", () => {
  // The expected numbers below are positions in this list. An unknown start counts as the opposite
  // of the end: to portrait it is a film stood up (3), to landscape one laid down (4). Only a turn
  // between two landscapes is "lies" (2).
  const turns: [number, number][] = [
    [landscapeLeft, portrait],
    [portrait, landscapeSensor],
    [landscapeSensor, landscapeLeft],
    [unknown, portrait],
    [unknown, landscapeLeft],
  ];
  // Returns the index of each turn that the rule accepts; the empty arrays vanish in flatMap.
  const passing = (rule: typeof lies) =>
    turns.flatMap((turn, index) => (rule(...turn) ? index : []));
  expect([stoodUp, laidDown, lies].map(passing)).toEqual([[0, 3], [1, 4], [2]]);
  expect([6, 3].map(printOrientation)).toEqual([
    "landscapeSensor",
    "orientation:<3> is not recognized",
  ]);
});
