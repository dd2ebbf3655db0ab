import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toBoolean } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import type { PlaybackReport, PlayerViewProps } from "@sunvale/host/player/contract";
import type { ComponentType, ReactNode } from "react";
import type { PlayerControllerProps, PlayerState, TracksState } from "../core/model";

export interface DefaultPlayerProps extends Omit<PlayerControllerProps, "ref" | "onTimeUpdate"> {
  PlayerComponent: ComponentType<PlayerViewProps>;
  playerPluginIdentifier: string;
  pluginConfiguration: Record<string, unknown>;
  /** The action of the cast plugin; false when casting is switched off. */
  castAction?: { state?: unknown } | false;
  onTimeUpdate?: (report: PlaybackReport & { item: FeedEntry }) => void;
  /** Called when an advert begins or ends, and when the film is paused or goes on, also while it still loads. */
  onPlaybackChange?: () => void;
  onFullscreenPlayerDidDismiss?: (event: Record<string, unknown>) => void;
  controls?: boolean;
  hideTransportControls?: boolean;
  children?: ReactNode;
}

/** The playback state of a film's component. Times are in seconds. */
export interface Playback extends Omit<PlayerState, keyof TracksState>, TracksState {
  currentTime: number;
  duration: number;
  seekableDuration?: number;
  isLive?: boolean;
  buffering: boolean;
  /**
   * True until the view reports the end of buffering or a new time: an end is ignored while the film is paused, and
   * some players leave it out after a jump. A film that loads meanwhile clears only `buffering`.
   */
  isBufferingReported: boolean;
  paused: boolean;
  rate: number;
  isAd: boolean;
  /** True also between two adverts of one break, where the film does not continue. */
  isInAdBreak: boolean;
  /** True from the report that the film plays on until its time changes. */
  resume: boolean | null;
  /** Toggled by each reported end. */
  displayOverlay: boolean;
  /** The last jump requested from the view. */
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
  isBufferingReported: false,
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

/** Whether the film is cast to another device, and that device's status. */
export function castStateOf({ castAction }: DefaultPlayerProps) {
  const state = castAction ? castAction.state : undefined;
  return {
    isConnected: toBoolean(memberOf(state, "connected")),
    status: asText(memberOf(state, "friendlyStatus")),
  };
}
