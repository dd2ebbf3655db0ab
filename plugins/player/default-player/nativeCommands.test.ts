/*
 * Checks that play and pause reach the native player module only when they would change something,
 * and that a command alone leaves the paused state as it was. The component is constructed without
 * being drawn, so the test supplies its root and node handle itself.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { PLAYER_VIEW } from "@sunvale/host/player/contract";
import { expect, test, vi } from "vitest";
import { DefaultPlayerComponent } from "./DefaultPlayerComponent";

const HANDLE = 7;
vi.mock("react-native", async (load) => ({
  ...(await load<object>()),
  findNodeHandle: () => HANDLE,
}));

test("a native player is told what it does not do yet, and says itself when it does", () => {
  const told: unknown[] = [];
  const playerModule = {
    play: (handle: number) => void told.push(["play", handle]),
    pause: (handle: number) => void told.push(["pause", handle]),
  };
  installHost({ ...createMemoryHost({ os: "android", isTV: true }), playerModule });
  const props = { entry: {}, pluginConfiguration: {}, PlayerComponent: PLAYER_VIEW };
  const film: DefaultPlayerComponent = Reflect.construct(DefaultPlayerComponent, [props]);
  Object.assign(film, { _root: {} });

  film.play();
  film.pause();
  // The film starts unpaused, so play sent nothing. Pause was sent, yet paused stays false until
  // the player reports it.
  expect([told.splice(0), film.getState().paused]).toEqual([[["pause", HANDLE]], false]);
  // Puts the film into the state that a reported pause leads to, which reverses the roles: now
  // pause sends nothing and play does.
  film.playback = { ...film.playback, paused: true };
  film.pause();
  film.play();
  expect(told).toEqual([["play", HANDLE]]);
});
