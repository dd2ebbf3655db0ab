import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type {
  PlayerModule,
  PlayerViewEvents,
  PlayerViewHandlers,
  PlayerViewProps,
} from "@sunvale/host/player/contract";
import { createStage } from "@sunvale/rendering/screens/testing/stage";
import { createRef } from "react";
import { flushSync } from "react-dom";
import { View } from "react-native";
import { render } from "vitest-browser-react";
import { DefaultPlayerComponent } from "../DefaultPlayerComponent";
import type { DefaultPlayerProps } from "../playback";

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

/** What a view tells, in turn: its event, with the record if that says something. */
export type Script = readonly (
  | keyof PlayerViewEvents
  | { [Name in keyof PlayerViewEvents]?: PlayerViewEvents[Name] }
)[];

interface Options extends Partial<DefaultPlayerProps> {
  os?: string;
  isTV?: boolean;
  playerModule?: PlayerModule;
  plugins?: PluginRecord[];
}

/** Draws a film whose view does nothing by itself: the test tells what happens. */
export async function drawFilm({
  os = "android",
  isTV = true,
  plugins,
  playerModule,
  ...own
}: Options = {}) {
  const { Stage } = createStage({ plugins });
  const heard: string[] = [];
  const analytics = { postEvent: (name: string) => void heard.push(name) };
  installHost({ ...createMemoryHost({ os, isTV }), analytics, playerModule });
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
  const draw = (changed: Partial<DefaultPlayerProps> = {}) => (
    <Stage>
      <DefaultPlayerComponent
        {...Object.fromEntries(CALLBACKS.map((name) => [name, hear(name)]))}
        PlayerComponent={PlayerComponent}
        autoplay
        entry={FILM}
        fullscreen
        inline={false}
        isRunningPlayNext={false}
        mode="FULLSCREEN"
        muted={false}
        onClosePlayNext={hear("close")}
        onDismissPlayNext={hear("dismiss")}
        onVideoBuffer={hear("buffer")}
        paused={false}
        playableItem={FILM}
        playerEvent={(name) => heard.push(name)}
        playerId="player"
        playerPluginIdentifier="the-player"
        pluginConfiguration={{}}
        rate={0}
        ref={component}
        source={{ uri: "film.m3u8", entry: FILM }}
        style={{ width: 1920, height: 1080 }}
        textTracks={[]}
        updatePlayerState={(state) => heard.push(`state ${state}`)}
        volume={0}
        {...own}
        {...changed}
      />
    </Stage>
  );
  const { rerender, unmount } = await render(draw());
  const film = component.current;
  if (!film) throw new Error("The film is not drawn");
  const view = () => seen.at(-1) ?? {};

  return {
    film,
    unmount,
    view,
    draws: () => seen.length,
    change: (props: Partial<DefaultPlayerProps>) => rerender(draw(props)),
    tell(...script: Script) {
      for (const line of script) {
        const events = typeof line === "string" ? { [line]: {} } : line;
        for (const [name, nativeEvent] of Object.entries(events)) {
          const handlers: PlayerViewHandlers = view();
          flushSync(() => Reflect.get(handlers, name)({ nativeEvent }));
        }
      }
    },
    /** What the app heard since the last look, and what was reported to analytics. */
    heard: () => heard.splice(0),
  };
}
