import type { ReactNode, RefCallback } from "react";
import type { StyleProp, ViewStyle } from "react-native";

/** A position in a film, in seconds. On a live stream positions count back from the live edge. */
export interface PlaybackReport {
  currentTime: number;
  /** 0 on a live stream. */
  duration: number;
  /** How far the viewer can jump; on a live stream, the length of its window. */
  seekableDuration?: number;
  isLive?: boolean;
}

export interface SeekReport extends PlaybackReport {
  /** The position that the jump leads to. */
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

/** Where a television's controls store the languages that the viewer has chosen, for the player of the next films. */
export const CHOSEN_LANGUAGES = {
  namespace: "user_preferences",
  text: "preferred_text_language",
  audio: "preferred_audio_language",
} as const;

type EventRecord = Record<string, unknown>;

/** The view's events, by the property that receives them. Native views wrap the record as `nativeEvent`. */
export interface PlayerViewEvents {
  /** The film starts only when the listener's changes are drawn. If they hold a jump, the film starts at its target. */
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

/** The parts of an entry that the view reads. */
export interface PlayedEntry {
  id?: string | number;
  title?: string;
  content?: { src?: string; type?: string };
  extensions?: Record<string, unknown>;
}

/** The view that plays a film, on every host. */
export interface PlayerViewProps extends PlayerViewHandlers {
  entry: PlayedEntry;
  /** Only Apple's devices read it. */
  src?: Record<string, unknown>;
  pictureInPictureEnabled?: boolean;
  resizeMode?: "ScaleAspectFit";
  controls?: boolean;
  audioTrackId?: PlayerTrack["id"] | null;
  /** Null turns the subtitles off. */
  subtitlesTrackId?: PlayerTrack["id"] | null;
  docked?: boolean;
  fullscreen?: boolean;
  inline?: boolean;
  muted?: boolean;
  enableAutoAudioTrackSelection?: boolean;
  nowPlayingEnabled?: boolean;
  /** Left out where the app controls the player by commands. */
  paused?: boolean;
  /** The view jumps whenever it receives another record than before; an empty record does nothing. */
  seek?: { time?: number; tolerance?: number };
  liveSeekingEnabled?: boolean;
  onKeyChanged?: unknown;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: RefCallback<unknown>;
}

/** The name under which native hosts register the view. */
export const PLAYER_VIEW = "KiteframeDefaultPlayerView";

/**
 * Commands to a native player, each with the handle of its view. A pause may come before the film has loaded, when the
 * viewer leaves the app at once: the view then does not start it, and reports `onPlayerPause`.
 */
export interface PlayerModule {
  play?(handle: number): void;
  pause?(handle: number): void;
  stopBackgroundPlayback?(): void;
  removeViewByNativeID?(id: string): void;
}

export const AIRPLAY_VIEW = "AirPlayButtonModule";

/** Apple's button that sends a film to another device. */
export interface AirPlayViewProps {
  tintColor: string;
  /** The colour while the film plays on another device. */
  activeTintColor: string;
  style?: StyleProp<ViewStyle>;
}
