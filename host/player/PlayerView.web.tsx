import { useLayoutEffect, useRef } from "react";
import { flushSync } from "react-dom";
import { View } from "react-native";
import { getHost } from "../current";
import { useLatest } from "../useLatest";
import type { PlayerViewHandlers, PlayerViewProps } from "./contract";
import type { Film, Wishes } from "./page/film";
import type { Report } from "./page/playhead";

/** Milliseconds in which an entry that has lost its film's address may get another one, before playback fails. */
const SOURCE_WAIT = 10_000;

/** Plays the entry's film in the page. The player's code is loaded with the first film. */
export function PlayerView(props: PlayerViewProps) {
  const { entry, seek, docked, style, children, ref } = props;
  const src = entry.content?.src;
  const { paused, muted, audioTrackId, subtitlesTrackId } = wishesOf(props);
  const frame = useRef<HTMLDivElement>(null);
  const film = useRef<Film>(null);
  const hadSource = useRef(false);
  const latest = useLatest(props);

  useLayoutEffect(() => {
    let isGone = false;
    const report: Report = (name, event) => {
      const handlers: PlayerViewHandlers = latest.current;
      const tell = () => handlers[name]?.(event);
      // The listener may ask for a jump, which decides where the film starts, so its changes must be drawn at once.
      if (name === "onVideoLoad") flushSync(tell);
      else tell();
    };
    if (!src) {
      const message = "The entry has no film";
      const wait = hadSource.current ? SOURCE_WAIT : 0;
      const timer = setTimeout(() => report("onVideoError", { message }), wait);
      return () => clearTimeout(timer);
    }
    hadSource.current = true;
    import("./page/film").then(
      ({ playFilm }) => {
        if (isGone || !frame.current) return;
        const { entry, enableAutoAudioTrackSelection } = latest.current;
        film.current = playFilm(frame.current, {
          src,
          type: entry.content?.type,
          language: enableAutoAudioTrackSelection ? appLanguage() : undefined,
          wishes: wishesOf(latest.current),
          report,
        });
      },
      () => {
        if (!isGone) report("onVideoError", { message: "The player itself cannot be loaded" });
      },
    );
    return () => {
      isGone = true;
      film.current?.close();
      film.current = null;
    };
  }, [src]);

  useLayoutEffect(() => {
    film.current?.follow({ paused, muted, audioTrackId, subtitlesTrackId });
  }, [paused, muted, audioTrackId, subtitlesTrackId]);

  useLayoutEffect(() => {
    if (seek?.time !== undefined) film.current?.jump(seek.time);
  }, [seek]);

  return (
    <View ref={ref} style={style}>
      <div ref={frame} className={docked ? "film film-docked" : "film"} />
      {children}
    </View>
  );
}

const wishesOf = (props: PlayerViewProps): Wishes => ({
  paused: props.paused ?? false,
  muted: props.muted ?? false,
  audioTrackId: props.audioTrackId,
  subtitlesTrackId: props.subtitlesTrackId,
});

const appLanguage = () => getHost().localeIdentifier.split("_")[0];
