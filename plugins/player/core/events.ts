import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { LoadEvent, MediaEvent, PlayerId, PlayheadUpdate, TracksEvent } from "./model";

/** The media events of web players, which set the player's state in the controller. */
export const MEDIA_EVENTS = [
  "canplaythrough",
  "loadedmetadata",
  "loadstart",
  "playing",
  "seeked",
  "seeking",
  "stalled",
  "suspend",
  "waiting",
] as const;

type MediaEvents = Record<(typeof MEDIA_EVENTS)[number], [event?: MediaEvent]>;

export interface PlayerManagerEvents extends MediaEvents {
  timeupdate: [update: PlayheadUpdate];
  ended: [event?: MediaEvent];
  play: [event?: MediaEvent];
  pause: [event?: MediaEvent];
  load: [event: LoadEvent];
  videoLoad: [event: LoadEvent];
  error: [error: unknown];
  tracksChanged: [event: TracksEvent];
  /** The viewer has gone on to the next film, so this one counts as watched, wherever they left it. */
  watched: [event: { item: FeedEntry }];
  source_changed: [event: { item: FeedEntry }];
  /** Contains the closed player and film, since the next film may be playing already. */
  player_did_close: [event: { playerId: PlayerId; item: FeedEntry }];
  close: [];
  toggleFullscreen: [request: { fullscreen?: boolean }];
  toggleLock: [event: { locked: boolean }];
  subtitle: [];
  "ad-clicked": [event: MediaEvent];
  "ad-tapped": [event: MediaEvent];
  onFullscreenPlayerWillPresent: [];
  onFullscreenPlayerWillDismiss: [];
  onFullscreenPlayerDidPresent: [event?: MediaEvent, data?: unknown];
  onFullscreenPlayerDidDismiss: [event?: MediaEvent, data?: unknown];
  onExternalPlaybackChange: [event?: MediaEvent, data?: unknown];
  canplay: [event?: MediaEvent];
  loadeddata: [event?: MediaEvent];
  progress: [event: MediaEvent, data?: { duration?: number }];
  ratechange: [event: MediaEvent, data?: { playbackRate?: number }];
  volumechange: [event: { data?: { volume?: unknown } }];
  custom_chromecast_receiver: [event: MediaEvent];
  [name: string]: unknown[];
}

export type PlayerManagerEvent = keyof PlayerManagerEvents;
