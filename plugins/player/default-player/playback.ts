import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toBoolean } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import type { PlaybackReport, PlayerViewProps } from "@sunvale/host/player/contract";
import type { ComponentType, ReactNode } from "react";
import type { PlayerControllerProps, PlayerState, TracksState } from "../core/model";

export interface DefaultPlayerProps extends Omit<PlayerControllerProps, "ref" | "onTimeUpdate"> {
  /** The view that plays. */
  PlayerComponent: ComponentType<PlayerViewProps>;
  playerPluginIdentifier: string;
  pluginConfiguration: Record<string, unknown>;
  /** What a cast plugin offers, where there is one. */
  castAction?: { state?: unknown } | false;
  onTimeUpdate?: (report: PlaybackReport & { item: FeedEntry }) => void;
  /** An advert has begun or ended. */
  onAdChange?: () => void;
  onFullscreenPlayerDidDismiss?: (event: Record<string, unknown>) => void;
  controls?: boolean;
  hideTransportControls?: boolean;
  children?: ReactNode;
}

/** What a film's component knows of its playing. Times are in seconds. */
export interface Playback extends Omit<PlayerState, keyof TracksState>, TracksState {
  currentTime: number;
  duration: number;
  seekableDuration?: number;
  isLive?: boolean;
  buffering: boolean;
  paused: boolean;
  rate: number;
  isAd: boolean;
  /** Between two adverts of one break, the film does not go on. */
  isInAdBreak: boolean;
  /** The film's going on has been reported, until its time moves. */
  resume: boolean | null;
  /** Flipped by every end that the player tells. */
  displayOverlay: boolean;
  /** The jump that the view was last asked for. */
  seek: { time?: number; tolerance?: number };
  keyEvent?: unknown;
  isCastConnected: boolean;
}

type Presentation = Pick<PlayerState, "docked" | "inline" | "isModal" | "fullscreen">;

export const startOfPlayback = ({
  docked,
  inline,
  isModal,
  fullscreen,
}: Presentation): Playback => ({
  docked,
  inline,
  isModal,
  fullscreen,
  currentTime: 0,
  duration: 0,
  buffering: false,
  paused: false,
  rate: 1,
  isAd: false,
  isInAdBreak: false,
  resume: null,
  displayOverlay: false,
  seek: {},
  audioTracks: [],
  audioTrackId: null,
  subtitles: [],
  subtitlesTrackId: null,
  isCastConnected: false,
});

/** Whether the film plays on another device, and what that says of itself. */
export function castStateOf({ castAction }: DefaultPlayerProps) {
  const state = castAction ? castAction.state : undefined;
  return {
    isConnected: toBoolean(memberOf(state, "connected")),
    status: asText(memberOf(state, "friendlyStatus")),
  };
}
