import { PlayerView } from "@sunvale/host/player/PlayerView";
import { useRef } from "react";
import type { PlayerControllerProps } from "./core/model";

/** Plays a film without anything around it. */
export function PlainPlayer(props: PlayerControllerProps) {
  const seek = useRef({});
  return (
    <PlayerView
      entry={props.entry}
      onPlayerPause={props.onPause}
      onPlayerResume={props.onPlay}
      onVideoEnd={props.onEnded}
      onVideoError={({ message }) => props.onError?.(new Error(message))}
      onVideoLoad={(event) => {
        props.onVideoLoad?.(event);
        props.onLoad?.(event);
      }}
      seek={seek.current}
      style={{ flex: 1 }}
    />
  );
}
