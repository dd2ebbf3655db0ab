import type { ReactNode, RefCallback } from "react";
import type { StyleProp, ViewStyle } from "react-native";

/** Where a film stands, in seconds. On a live stream positions count back from its edge. */
export interface PlaybackReport {
  currentTime: number;
  /** 0 on a live stream. */
  duration: number;
  /** How far one can jump; on a live stream, how long its window is. */
  seekableDuration?: number;
  isLive?: boolean;
}

export interface SeekReport extends PlaybackReport {
  /** Where the jump leads. */
  seekTime: number;
}

/** A language that a film can be heard or read in. */
export interface PlayerTrack {
  id: string | number;
  language?: string;
  title?: string;
  [member: string]: unknown;
}

export interface TracksReport {
  /** A list, or its JSON text. */
  textTracks?: readonly PlayerTrack[] | string;
  audioTracks?: readonly PlayerTrack[] | string;
  /** Positions in the lists. */
  selectedTextTrack?: number;
  selectedAudioTrack?: number;
}

type EventRecord = Record<string, unknown>;

/** What the view reports, by the property that hears it. Native views wrap the record as `nativeEvent`. */
export interface PlayerViewEvents {
  /** Nothing is shown before the listener's changes are drawn: a jump among them is where the film starts. */
  onVideoLoad: PlaybackReport;
  onVideoProgress: PlaybackReport;
  onVideoBuffer: { isBuffering: boolean };
  onBufferStart: EventRecord;
  onBufferComplete: EventRecord;
  onPlaybackStalled: EventRecord;
  onVideoEnd: EventRecord;
  onVideoError: { message: string };
  onTracksChanged: TracksReport;
  onPlayerPause: EventRecord | null;
  onPlayerResume: EventRecord | null;
  onPlaybackRateChange: { playbackRate: number };
  onPlayerSeekStart: SeekReport;
  onPlayerSeekComplete: SeekReport;
  onVideoBandwidthUpdate: EventRecord;
  onPlayerNext: EventRecord;
  onPlayerPrevious: EventRecord;
  onPlayerStop: EventRecord;
  onPlayerSessionStart: EventRecord;
  onPlayerSessionEnd: EventRecord;
  onVideoFullscreenPlayerDidDismiss: EventRecord;
  onAdBegin: EventRecord;
  onAdEnd: EventRecord;
  onAdBreakBegin: EventRecord;
  onAdBreakEnd: EventRecord;
  onAdError: EventRecord;
  onAdRequest: EventRecord;
  onAdClicked: EventRecord;
  onAdTapped: EventRecord;
}

export type PlayerViewHandlers = {
  [Name in keyof PlayerViewEvents]?: (event: PlayerViewEvents[Name]) => void;
};

/** What the view reads of the entry that it plays. */
export interface PlayedEntry {
  id?: string | number;
  title?: string;
  content?: { src?: string; type?: string };
  extensions?: Record<string, unknown>;
}

/** The view that plays a film, whoever fulfils it. */
export interface PlayerViewProps extends PlayerViewHandlers {
  entry: PlayedEntry;
  /** Only Apple's devices read it. */
  src?: Record<string, unknown>;
  pictureInPictureEnabled?: boolean;
  resizeMode?: "ScaleAspectFit";
  controls?: boolean;
  audioTrackId?: PlayerTrack["id"] | null;
  /** Null: the viewer wants none. */
  subtitlesTrackId?: PlayerTrack["id"] | null;
  docked?: boolean;
  fullscreen?: boolean;
  inline?: boolean;
  muted?: boolean;
  enableAutoAudioTrackSelection?: boolean;
  nowPlayingEnabled?: boolean;
  /** Left out where the player is told by commands. */
  paused?: boolean;
  /** The view jumps whenever it receives another record than before; an empty one leads nowhere. */
  seek?: { time?: number; tolerance?: number };
  liveSeekingEnabled?: boolean;
  onKeyChanged?: unknown;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: RefCallback<unknown>;
}

/** The name under which native hosts register the view. */
export const PLAYER_VIEW = "KiteframeDefaultPlayerView";

/** Commands to a native player, each with the handle of its view. */
export interface PlayerModule {
  play?(handle: number): void;
  pause?(handle: number): void;
  stopBackgroundPlayback?(): void;
  removeViewByNativeID?(id: string): void;
}

export const AIRPLAY_VIEW = "AirPlayButtonModule";

/** Apple's button that leads a film to another device. */
export interface AirPlayViewProps {
  tintColor: string;
  /** While the film plays elsewhere. */
  activeTintColor: string;
  style?: StyleProp<ViewStyle>;
}
