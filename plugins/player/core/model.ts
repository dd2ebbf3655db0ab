import type { TrackedPlayerState } from "@sunvale/foundation/analytics/tracker";
import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PlaybackReport, PlayerTrack, SeekReport } from "@sunvale/host/player/contract";
import type { ComponentType, Ref } from "react";

export type PlayerId = string;

export interface LanguageTrack extends PlayerTrack {
  trackType: "text" | "audio";
}

export interface TracksState {
  subtitles: LanguageTrack[];
  audioTracks: LanguageTrack[];
  subtitlesTrackId?: PlayerTrack["id"] | null;
  audioTrackId?: PlayerTrack["id"] | null;
}

/** The state that a player reports; empty before it is drawn. */
export interface PlayerState extends TrackedPlayerState, Partial<TracksState> {
  paused?: boolean;
  /** Only some plugins' players report it; the others play while they are not paused. */
  playing?: boolean;
  buffering?: boolean;
}

/** The report of a film's progress, in seconds. */
export interface PlayheadUpdate {
  currentTime: number | null;
  duration: number | null;
  item: FeedEntry | null;
  seekableDuration: number | null;
  isLive: boolean;
}

/** A film's first report; `ignoreContinueWatching` is set by players that resume by themselves. */
export interface LoadEvent extends PlaybackReport {
  type?: string;
  ignoreContinueWatching?: boolean;
}

export interface TracksEvent extends Partial<TracksState> {
  selectedAudioTrack?: number;
  selectedTextTrack?: number;
}

export type MediaEvent = { type?: string; [member: string]: unknown } | null | undefined;

export interface PlaybackEvents {
  onTimeUpdate: PlayheadUpdate;
  onVideoLoad: LoadEvent;
  onLoad: LoadEvent;
  onPause: MediaEvent;
  onPlay: MediaEvent;
  onEnded: MediaEvent;
  onError: Error;
  onPlaybackRateChange: { playbackRate: number };
  onTracksChanged: TracksEvent;
  onSeekStart: SeekReport;
  onSeekComplete: SeekReport;
  onBufferStart: MediaEvent;
  onBufferComplete: MediaEvent;
}

/** Callbacks for some of the events. */
export type PlayerInstanceListener = {
  [Name in keyof PlaybackEvents]?: (event: PlaybackEvents[Name]) => void;
};

/** The props that the player controller passes to a player plugin's component. */
export interface PlayerControllerProps extends PlayerInstanceListener {
  source: { uri: string | null; entry: FeedEntry };
  playerId: PlayerId;
  pluginConfiguration?: Record<string, unknown>;
  /** Sends an event to all listeners of the player manager. */
  playerEvent: (name: string, ...payload: unknown[]) => void;
  entry: FeedEntry;
  playableItem: FeedEntry;
  fullscreen: boolean;
  ref?: Ref<unknown>;
  muted: boolean;
  paused: boolean;
  autoplay?: boolean;
  rate: number;
  textTracks: object[];
  volume: number;
  style: { width: number; height: number };
  onVideoBuffer: (state?: MediaEvent | string) => void;
  updatePlayerState: (state?: MediaEvent | string) => void;
  inline: boolean;
  isModal?: boolean;
  docked?: boolean;
  toggleFullscreen?: (request: { fullscreen?: boolean }) => void;
  isTabletPortrait?: boolean;
  /** The film is near its end: the overlay for the next film is mounted, and may still have to load it. */
  isPlayNextDue: boolean;
  /** The next film is offered, so the controls are hidden. */
  isRunningPlayNext: boolean;
  onDismissPlayNext: (entry?: FeedEntry | null) => void;
  onClosePlayNext: () => void;
  mode: VideoModalMode;
  disableCastAction?: boolean;
}

export type PlayerComponent = ComponentType<PlayerControllerProps>;
