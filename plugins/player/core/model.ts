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

/** What a player says of itself; a player that is not drawn yet says nothing. */
export interface PlayerState extends TrackedPlayerState, Partial<TracksState> {
  paused?: boolean;
  buffering?: boolean;
}

/** What everyone hears of a film that goes on, in seconds. */
export interface PlayheadUpdate {
  currentTime: number | null;
  duration: number | null;
  item: FeedEntry | null;
  seekableDuration: number | null;
  isLive: boolean;
}

/** A film's first report; one that resumes by itself says so. */
export interface LoadEvent extends PlaybackReport {
  type?: string;
  ignoreContinueWatching?: boolean;
}

export interface TracksEvent extends Partial<TracksState> {
  selectedAudioTrack?: number;
  selectedTextTrack?: number;
}

/** What a web player's own events carry. */
export type MediaEvent = { type?: string; [member: string]: unknown } | null | undefined;

/** The events of a playing film, each with its record. */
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

/** Hears what it has a callback for. */
export type PlaybackListener = {
  [Name in keyof PlaybackEvents]?: (event: PlaybackEvents[Name]) => void;
};

/** What the player controller hands to the component of a player plugin. */
export interface PlayerControllerProps extends PlaybackListener {
  source: { uri: string | null; entry: FeedEntry };
  playerId: PlayerId;
  pluginConfiguration?: Record<string, unknown>;
  /** Sends any event to all who listen to the player. */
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
  /** The film is near its end: what offers the next one is drawn, which may have to fetch it. */
  isPlayNextDue: boolean;
  /** The next film is offered, and the controls make way for it. */
  isRunningPlayNext: boolean;
  onDismissPlayNext: (entry?: FeedEntry | null) => void;
  onClosePlayNext: () => void;
  mode: VideoModalMode;
  disableCastAction?: boolean;
}

export type PlayerComponent = ComponentType<PlayerControllerProps>;
