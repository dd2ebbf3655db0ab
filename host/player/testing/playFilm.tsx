import { useLayoutEffect, useState } from "react";
import { flushSync } from "react-dom";
import { expect } from "vitest";
import { userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { installHost } from "../../current";
import { createMemoryHost } from "../../memory";
import type { PlayerViewEvents, PlayerViewProps } from "../contract";
import { PlayerView } from "../PlayerView";

export const FILM = "/media/film/master.m3u8";

export const entryOf = (src: string) => ({ content: { src, type: "video/hls" } });

const EVENTS = [
  "onPlayerSessionStart",
  "onVideoLoad",
  "onVideoProgress",
  "onVideoEnd",
  "onVideoError",
  "onTracksChanged",
  "onPlayerPause",
  "onPlayerResume",
  "onPlayerSeekStart",
  "onPlayerSeekComplete",
] satisfies (keyof PlayerViewEvents)[];
type EventName = (typeof EVENTS)[number];

/** Plays a film and records the view's events. `answer` holds the properties that change once the film is loaded. */
export async function playFilm(
  src: string,
  answer: Partial<PlayerViewProps> = {},
  start: Partial<PlayerViewProps> = {},
) {
  const heard: { name: EventName; event: unknown }[] = [];
  let change: (props: Partial<PlayerViewProps>) => void = () => {};
  const listeners = Object.fromEntries(
    EVENTS.map((name) => [
      name,
      (event: unknown) => {
        heard.push({ name, event });
        if (name === "onVideoLoad") change({ inline: true });
      },
    ]),
  );
  function Owner() {
    const [props, setProps] = useState(start);
    change = (next) => setProps((before) => ({ ...before, ...next }));
    // The app does the same: it notes that the film is loaded, and decides on the jump after the next drawing.
    useLayoutEffect(() => {
      if (props.inline) change(answer);
    }, [props.inline]);
    const style = { width: 960, height: 540 };
    return <PlayerView entry={entryOf(src)} style={style} {...listeners} {...props} />;
  }
  const { unmount } = await render(<Owner />);
  const all = (name: EventName) =>
    heard.filter((one) => one.name === name).map(({ event }) => Object(event));
  return {
    heard,
    all,
    unmount,
    change: (props: Partial<PlayerViewProps>) => flushSync(() => change(props)),
    hear: (name: EventName, event = {}) =>
      expect.poll(() => all(name).slice(-1), PATIENT).toEqual([expect.objectContaining(event)]),
  };
}

export const PATIENT = { timeout: 30_000 };
/** Allows for about a second, since the film goes on while it reports its position. */
export const near = (value: number) => expect.closeTo(value, -0.5);

/** The requested files of films. */
export const fetched = () =>
  performance
    .getEntriesByType("resource")
    .map(({ name }) => name)
    .filter((name) => name.includes("/media/"));

/** Call it before each test. */
export async function prepareFilms() {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  performance.clearResourceTimings();
  // Browsers play sound only after a key press, and a viewer has always made one before a film starts.
  await userEvent.keyboard("{Enter}");
}
