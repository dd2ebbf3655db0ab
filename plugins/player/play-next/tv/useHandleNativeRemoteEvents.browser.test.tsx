import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { Player } from "../../core/instance/Player";
import { playerManager } from "../../core/playerManager";
import { useHandleNativeRemoteEvents } from "./useHandleNativeRemoteEvents";

const KEY = { back: 4, enter: 23, playPause: 85, rewind: 89, forward: 90, play: 126, pause: 127 };

afterEach(() => void playerManager.unregisterPlayer("film"));

test.each<[keyof typeof KEY, number, boolean, unknown[]]>([
  ["playPause", 50, false, ["pause"]],
  ["playPause", 50, true, ["play"]],
  ["pause", 50, false, ["pause"]],
  ["play", 50, true, ["play"]],
  ["forward", 50, false, [10]],
  ["forward", 90, false, []],
  ["rewind", 50, false, [-10]],
  ["rewind", 10, false, []],
  ["enter", 50, false, []],
  ["back", 50, false, []],
])(
  "the key %s, %d seconds into a film of 100 (paused: %s), leads to %j",
  async (key, position, paused, expected) => {
    const done: unknown[] = [];
    class Film extends Player {
      override getState = () => ({ paused });
      override play = () => void done.push("play");
      override pause = () => void done.push("pause");
      override forward = (seconds: number) => void done.push(seconds);
      override rewind = (seconds: number) => void done.push(-seconds);
    }
    const film = new Film({ listener: {} });
    Object.assign(film, { contentPosition: position, contentDuration: 100 });
    const host = createMemoryHost({ os: "android", isTV: true });
    installHost(host);
    playerManager.registerPlayer({ id: "film", playerController: film });
    done.length = 0;
    await renderHook(useHandleNativeRemoteEvents);
    host.events.send("onTvKeyDown", { keyCode: KEY[key], repeat: 0 });
    expect(done).toEqual(expected);
  },
);
