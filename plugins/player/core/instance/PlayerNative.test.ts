import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { expect, test, vi } from "vitest";
import type { PlayerInstanceListener, PlayerState } from "../model";
import { type DrivenPlayer, PlayerNative } from "./PlayerNative";

const FILM = { id: "film", content: { src: "film.m3u8" } };

/** Opens a film whose reports the test makes. */
function open({ entry = FILM as FeedEntry, listener = {} as PlayerInstanceListener } = {}) {
  const state: PlayerState = { paused: false, isAd: false };
  const seeking = vi.fn();
  const component: DrivenPlayer & { props: { entry: FeedEntry } } = {
    props: { entry },
    _root: {},
    getState: () => state,
    seeking,
    play: () => void Object.assign(state, { paused: false }),
    pause: () => void Object.assign(state, { paused: true }),
    setLanguage: () => {},
    appStateChange: () => {},
  };
  const ref: { current: DrivenPlayer | null } = { current: null };
  const player = new PlayerNative({ player: ref, listener: { ...listener, entry } });
  ref.current = component;
  /** The targets of the component's jumps since the last look. */
  const jumps = () => seeking.mock.calls.splice(0).map(([time]) => time);
  return { player, component, state, jumps };
}

const at = (currentTime: number, more: object = {}) => ({
  ...{ currentTime, duration: 300, seekableDuration: 300 },
  ...more,
});

test("a plugin's listener that fails keeps no report from others", () => {
  const { player } = open();
  const [listener, follow] = [vi.fn(), vi.fn()];
  const fail = () => {
    throw new Error("broken");
  };
  player.addListener({ id: "plugin", listener: { onPause: fail } });
  player.addListener({ id: "controls", listener: { onPause: listener } });
  player.subscribe(follow);
  player.onPause({});
  expect(listener).toHaveBeenCalledOnce();
  expect(follow).toHaveBeenCalledOnce();
});

test("quick jumps add up, and end at the film's ends", () => {
  const heard: unknown[] = [];
  const { player, jumps } = open({
    listener: { onTimeUpdate: ({ currentTime }) => heard.push(currentTime) },
  });
  player.forward(10);
  player.onTimeUpdate(at(100));
  player.forward(10);
  player.forward(10);
  player.onSeekStart({ ...at(100), seekTime: 110 });
  player.onTimeUpdate(at(101));
  player.onSeekComplete({ ...at(120), seekTime: 120 });
  player.onTimeUpdate(at(121));
  expect(jumps()).toEqual([110, 120]);
  expect(heard).toEqual([100, 110, 120, 120, 121]);

  for (const [from, jump] of [
    [5, () => player.rewind(10)],
    [295, () => player.forward(10)],
    [0, () => player.seekTo(500)],
    [0, () => player.seekTo(-5)],
  ] as const) {
    player.onSeekComplete({ ...at(from), seekTime: from });
    jump();
  }
  expect(jumps()).toEqual([0, 300, 300, 0]);
});

test("a jump takes the place of one under way, and further steps start at its target", () => {
  const { player, jumps } = open();
  player.onTimeUpdate(at(10));
  player.seekTo(100);
  player.onSeekStart({ ...at(10), seekTime: 100 });
  player.seekTo(200);
  player.onSeekStart({ ...at(10), seekTime: 200 });
  expect(player.getPosition()).toBe(200);
  player.forward(10);
  expect(jumps()).toEqual([100, 200, 210]);
});

test("a film that cannot be sought in does not jump forward", () => {
  const { player, jumps } = open();
  player.onTimeUpdate(at(100, { seekableDuration: 0 }));
  player.forward(10);
  player.seekTo(50);
  expect([jumps(), player.getPosition()]).toEqual([[], 100]);
});

test("on a live stream, forward jumps towards the edge", () => {
  const { player, jumps } = open();
  player.onTimeUpdate(at(15, { duration: 0, isLive: true }));
  player.rewind(10);
  player.forward(20);
  player.forward(20);
  expect(jumps()).toEqual([25, 5, 0]);
});

test.each<[string, (film: ReturnType<typeof open>) => void]>([
  ["the film fails", ({ player }) => player.onError(new Error("gone"))],
  ["it loads anew", ({ player }) => player.onVideoLoad(at(100))],
  [
    "another film takes its place",
    ({ component }) => void Object.assign(component.props, { entry: { content: { src: "next" } } }),
  ],
  ["an advert begins", ({ state }) => void Object.assign(state, { isAd: true })],
  [
    "the advert that it was made in ends",
    ({ player, state }) => {
      state.isAd = true;
      player.onSeekStart({ ...at(3), seekTime: 30 });
      player.onTimeUpdate(at(4));
      state.isAd = false;
    },
  ],
])("a jump under way is over once %s", (_, happen) => {
  const film = open();
  film.player.onVideoLoad(at(100));
  film.player.forward(50);
  happen(film);
  film.player.onTimeUpdate(at(101));
  expect(film.player.getPosition()).toBe(101);
});

test("a jump holds in a film that took the place of another", () => {
  const { player, component } = open();
  player.onVideoLoad(at(0));
  Object.assign(component.props, { entry: { content: { src: "next" } } });
  player.onVideoLoad(at(0));
  player.onSeekStart({ ...at(0), seekTime: 50 });
  player.onTimeUpdate(at(1));
  expect(player.getPosition()).toBe(50);
});

test("the film's times outlast an advert, also one in which somebody jumps", () => {
  const { player, state } = open();
  const times = () => [player.getPosition(), player.getDuration()];
  player.onTimeUpdate(at(100));
  state.isAd = true;
  player.onTimeUpdate({ currentTime: 7, duration: 15 });
  player.onSeekComplete({ currentTime: 9, duration: 15, seekTime: 9 });
  expect(times()).toEqual([9, 15]);
  state.isAd = false;
  expect(times()).toEqual([100, 300]);
});

test("a key that jumps in a film does nothing during the advert before it, and then starts where the film does", () => {
  const { player, state, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 120 } } });
  player.onVideoLoad(at(0));
  state.isAd = true;
  player.onTimeUpdate({ currentTime: 3, duration: 15 });
  player.forward(10);
  player.rewind(10);
  expect([jumps(), player.getPosition()]).toEqual([[120], 3]);
  state.isAd = false;
  player.forward(10);
  expect(jumps()).toEqual([130]);
});

test("quick jumps add up also before a film that was left in the middle reports its first time", () => {
  const { player, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 120 } } });
  player.onVideoLoad(at(0));
  player.onSeekComplete({ ...at(120), seekTime: 120 });
  player.forward(10);
  player.onSeekComplete({ ...at(130), seekTime: 130 });
  player.forward(10);
  player.seekTo(200);
  player.onSeekComplete({ ...at(200), seekTime: 200 });
  player.rewind(10);
  expect(jumps()).toEqual([120, 130, 140, 200, 190]);
});

test("reports without a usable time change nothing", () => {
  const { player } = open();
  player.onTimeUpdate(at(100));
  player.onTimeUpdate(at(Number.NaN, { duration: 1, isLive: true }));
  player.onTimeUpdate(at(0, { duration: -1, seekableDuration: 0 }));
  expect([player.contentPosition, player.contentDuration, player.seekableDuration]).toEqual([
    ...[0, 300, 0],
  ]);
  expect(player.isLive()).toBe(false);
});

test("a film starts where the viewer left it, and only once", () => {
  const onVideoLoad = vi.fn();
  const entry = { ...FILM, extensions: { resumeTime: "120" } };
  const { player, jumps } = open({ entry, listener: { onVideoLoad } });
  player.onVideoLoad(at(0));
  player.onVideoLoad(at(0));
  expect(jumps()).toEqual([120]);
  expect(onVideoLoad.mock.calls).toEqual([[{ ...at(0), ignoreContinueWatching: true }], [at(0)]]);
});

test.each([300, 300.6])(
  "a film of %s seconds that was left at its end starts from the beginning, and stays where it is if it loads again",
  (seekableDuration) => {
    const { player, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 300 } } });
    player.onVideoLoad(at(0, { seekableDuration }));
    expect(jumps()).toEqual([]);
    player.forward(10);
    expect(jumps()).toEqual([10]);
    player.onTimeUpdate(at(100));
    player.onVideoLoad(at(100, { seekableDuration: 301 }));
    expect(jumps()).toEqual([]);
  },
);

test("a film goes on in its last second, for a viewer who comes back after the next one did not open", () => {
  const { player, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 300.3 } } });
  player.onVideoLoad(at(0, { seekableDuration: 300.6 }));
  expect(jumps()).toEqual([300.3]);
});

test("a film also starts where it was left after an advert, or once it can be sought in", () => {
  const { player, state, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 120 } } });
  state.isAd = true;
  player.onVideoLoad({ currentTime: 0, duration: 15, seekableDuration: 15 });
  player.onTimeUpdate({ currentTime: 14, duration: 15, seekableDuration: 15 });
  state.isAd = false;
  player.onVideoLoad({ currentTime: 0, duration: 300 });
  expect(jumps()).toEqual([]);
  player.onTimeUpdate(at(1));
  player.onTimeUpdate(at(2));
  expect(jumps()).toEqual([120]);
});

test.each([
  ["shorter", 15, []],
  ["longer", 150, [120]],
])(
  "a film also starts where it was left after a %s advert that loads before it begins",
  (_, duration, advertJumps) => {
    const { player, state, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 120 } } });
    player.onVideoLoad({ currentTime: 0, duration, seekableDuration: duration });
    expect(jumps()).toEqual(advertJumps);
    state.isAd = true;
    player.onTimeUpdate({ currentTime: 14, duration, seekableDuration: duration });
    state.isAd = false;
    player.onVideoLoad(at(0));
    player.onVideoLoad(at(0));
    expect(jumps()).toEqual([120]);
  },
);

test("a film that loads before its advert does not go back to its start later", () => {
  const { player, state, jumps } = open({ entry: { ...FILM, extensions: { resumeTime: 120 } } });
  player.onVideoLoad(at(0));
  state.isAd = true;
  player.onTimeUpdate({ currentTime: 14, duration: 15 });
  state.isAd = false;
  player.onTimeUpdate(at(121));
  player.onVideoLoad(at(200));
  expect(jumps()).toEqual([120]);
});

test("a film whose view was removed continues at the same position", () => {
  const { player, component, jumps } = open();
  player.onVideoLoad(at(0));
  component._root = null;
  player.onTimeUpdate(at(50));
  player.onVideoLoad(at(0));
  expect(jumps()).toEqual([50]);
});

test.each([
  [{ extensions: { resumeTime: 120 } }, 120],
  [{ extensions: { resumeTime: "120" } }, 120],
  [{ extensions: { resumeTime: 0 } }, null],
  [{ extensions: { resumeTime: "later" } }, null],
  [{}, null],
])("%j resumes at %s", (entry, offset) => {
  const { player } = open();
  expect(player.getContinueWatchingOffset({ entry, ignoreContinueWatching: false })).toBe(offset);
  expect(player.getContinueWatchingOffset({ entry, ignoreContinueWatching: true })).toBeNull();
});

test.each([
  [{ type: { value: "channel" } }, true],
  [{ extensions: { live: true } }, true],
  [{ extensions: { isLive: "true" } }, true],
  [{ extensions: { live: "false" } }, false],
  [{ type: { value: "video" } }, false],
])("%j is live: %s", (entry, isLive) => {
  const { player } = open({ entry });
  player.onTimeUpdate(at(1, { isLive: false }));
  expect(player.isLive()).toBe(isLive);
});

test("one button pauses and plays", () => {
  const { player } = open();
  const { togglePlayPause, isPlaying } = player;
  const seen = [isPlaying()];
  togglePlayPause();
  seen.push(isPlaying());
  togglePlayPause();
  expect([...seen, isPlaying()]).toEqual([true, false, true]);
});

test("commands that a player's component lacks do nothing, and its own are called", () => {
  const { player, component, jumps } = open();
  player.onTimeUpdate(at(100));
  player.forward(null);
  expect(jumps()).toEqual([]);
  const togglePlayPause = vi.fn();
  const missing = { seeking: undefined, play: undefined, pause: undefined, setLanguage: undefined };
  Object.assign(component, { ...missing, appStateChange: undefined, togglePlayPause });
  player.play();
  player.pause();
  player.setLanguage(null);
  player.appStateChange("background", "active");
  player.seekTo(50);
  player.forward(10);
  player.onTimeUpdate(at(101));
  expect(player.getPosition()).toBe(101);
  player.togglePlayPause();
  expect(togglePlayPause).toHaveBeenCalledOnce();
});

test("the plugin hears first, then all who listen now", () => {
  const heard: string[] = [];
  const { player } = open({ listener: { onPlay: () => heard.push("plugin") } });
  const remove = player.addListener({ id: "a", listener: { onPlay: () => heard.push("old") } });
  const late = { id: "late", listener: { onPlay: () => heard.push("late") } };
  player.addListener({
    id: "b",
    listener: {
      onPlay() {
        heard.push("b");
        player.addListener(late);
      },
    },
  });
  player.addListener({ id: "a", listener: { onPlay: () => heard.push("a") } });
  const props = player.wrappedProps({ onPlay: () => {}, muted: true });
  expect(props.muted).toBe(true);
  props.onPlay(null);
  remove();
  props.onPlay(null);
  expect(heard).toEqual(["plugin", "a", "b", "plugin", "b", "late"]);
});
