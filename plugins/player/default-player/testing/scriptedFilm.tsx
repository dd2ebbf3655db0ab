/*
 * Draws the real player component around a fake view, so that a test can play the part of the
 * native player. The fake view stores the props of each draw, and `tell` calls the handlers found
 * in the latest ones. What the component then reports, through callbacks, player events, state
 * updates or analytics, lands as names in one shared list, in order. A test therefore draws the
 * film, sends a script and reads `heard`, which also empties the list.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type {
  PlayerViewEvents,
  PlayerViewHandlers,
  PlayerViewProps,
} from "@sunvale/host/player/contract";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { createRef } from "react";
import { flushSync } from "react-dom";
import { View } from "react-native";
import { render } from "vitest-browser-react";
import { PlayerNative } from "../../core/instance/PlayerNative";
import type { PlayerControllerProps } from "../../core/model";
import { DefaultPlayerComponent } from "../DefaultPlayerComponent";
import type { DefaultPlayerProps } from "../playback";

/**
 * Each of these is replaced by a recorder that notes its name and drops its arguments. They are
 * left out of Properties, so a test cannot pass its own by mistake.
 */
const CALLBACKS = [
  "onVideoLoad",
  "onLoad",
  "onTimeUpdate",
  "onPlay",
  "onPause",
  "onEnded",
  "onError",
  "onSeekStart",
  "onSeekComplete",
  "onBufferStart",
  "onBufferComplete",
  "onPlaybackRateChange",
  "onTracksChanged",
] as const;

export const FILM: FeedEntry = { id: "film", title: "A film", content: { src: "film.m3u8" } };

const noop = () => {};

/** The props that a controller passes to the player of a film that fills a television. */
export const PLAYED: PlayerControllerProps = {
  entry: FILM,
  playableItem: FILM,
  source: { uri: "film.m3u8", entry: FILM },
  playerId: "player",
  mode: "FULLSCREEN",
  fullscreen: true,
  inline: false,
  isPlayNextDue: false,
  isRunningPlayNext: false,
  style: { width: 1920, height: 1080 },
  muted: false,
  paused: false,
  rate: 0,
  textTracks: [],
  volume: 0,
  playerEvent: noop,
  updatePlayerState: noop,
  onVideoBuffer: noop,
  onClosePlayNext: noop,
  onDismissPlayNext: noop,
};

/** The events of a view in order, each with its payload if it has one. */
export type Script = readonly (
  | keyof PlayerViewEvents
  | { [Name in keyof PlayerViewEvents]?: PlayerViewEvents[Name] }
)[];

type Properties = Omit<DefaultPlayerProps, (typeof CALLBACKS)[number]>;

interface Options extends Partial<Properties> {
  os?: string;
  isTV?: boolean;
  plugins?: PluginRecord[];
}

/** Draws a film whose view does nothing by itself: the test sends its events. */
export async function drawFilm({ os = "android", isTV = true, plugins, ...own }: Options = {}) {
  const { Stage } = createStage({ plugins });
  const heard: string[] = [];
  const analytics = { postEvent: (name: string) => void heard.push(name) };
  // The host must be in place before the first draw, because the code under test asks it for the
  // platform. Its analytics write to the same list as the callbacks.
  installHost({ ...createMemoryHost({ os, isTV }), analytics });
  // One entry for each draw of the view, oldest first, so the length doubles as a count of draws.
  const seen: Partial<PlayerViewProps>[] = [];

  function PlayerComponent(props: PlayerViewProps) {
    seen.push(props);
    return (
      <View ref={props.ref} style={props.style} testID="view">
        {props.children}
      </View>
    );
  }
  const hear = (name: string) => () => void heard.push(name);
  const component = createRef<DefaultPlayerComponent>();
  const props: Properties = {
    ...PLAYED,
    PlayerComponent,
    playerPluginIdentifier: "the-player",
    pluginConfiguration: {},
    // A `playerEvent` or `updatePlayerState` among the options replaces the recorder here, and its
    // calls then no longer show up in `heard`.
    playerEvent: (name) => void heard.push(name),
    updatePlayerState: (state) => void heard.push(`state ${state}`),
    ...own,
  };
  const callbacks = Object.fromEntries(CALLBACKS.map((name) => [name, hear(name)]));
  const player = new PlayerNative({
    player: component,
    listener: { ...callbacks, entry: props.entry },
  });
  // Changes are laid over the first props, not over earlier changes: after `change({ muted: true
  // })`, a `change({ docked: true })` draws the film unmuted again.
  const draw = (changed: Partial<Properties> = {}) => (
    <Stage>
      <DefaultPlayerComponent {...player.wrappedProps({ ...props, ...changed })} ref={component} />
    </Stage>
  );
  const { rerender, unmount } = await render(draw());
  const film = component.current;
  // The ref is set once the film is drawn; failing here gives a clearer message than a null later
  // in a test.
  if (!film) throw new Error("The film is not drawn");
  const view = () => seen.at(-1) ?? {};

  return {
    film,
    /** The player that the rest of the app uses. */
    player,
    unmount,
    view,
    draws: () => seen.length,
    change: (changed: Partial<Properties>) => rerender(draw(changed)),
    tell(...script: Script) {
      for (const line of script) {
        // A bare name becomes an event with an empty payload. An object may hold several events,
        // which are sent in the order of its keys.
        const events = typeof line === "string" ? { [line]: {} } : line;
        for (const [name, nativeEvent] of Object.entries(events)) {
          // Read again for each event, since the one before may have caused a draw with new
          // handlers.
          const handlers: PlayerViewHandlers = view();
          // flushSync makes React draw the state changes of this event before the next is sent, so
          // a script cannot be merged into one update. An event for which the view got no handler
          // throws.
          flushSync(() => Reflect.get(handlers, name)({ nativeEvent }));
        }
      }
    },
    /** The events that reached the app and analytics since the last look. */
    heard: () => heard.splice(0),
  };
}
