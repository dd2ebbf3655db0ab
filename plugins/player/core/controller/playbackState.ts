import { MEDIA_EVENTS } from "../events";
import { playerManager } from "../playerManager";
import type { PlayerEventTable } from "./listenToPlayer";

/** What player plugins may call their states. */
export const PLAYER_STATES = {
  PLAY: "Play",
  PAUSE: "Pause",
  LOADING: "Loading",
  STOP: "Stop",
  ERROR: "Error",
} as const;

/** What the controller knows of its film, and hands to the plugin that plays it. */
export interface PlaybackState {
  autoplay: boolean;
  error: unknown;
  muted: boolean;
  paused: boolean;
  /** Named after the last event that said something about it. */
  playerState: string;
  rate: number;
  textTracks: object[];
  volume: number;
  loadedVideo: boolean;
}

export const INITIAL_STATE: PlaybackState = {
  autoplay: true,
  error: null,
  muted: false,
  paused: false,
  playerState: "loadstart",
  rate: 0,
  textTracks: [{}],
  volume: 0,
  loadedVideo: false,
};

type Change = Partial<PlaybackState>;
type NamedEvent = { type?: string } | null | undefined;

/** Plugins name their state, or hand on the event that does. */
export const toPlayerState = (
  state: NamedEvent | string,
  otherwise = "playing",
): Pick<PlaybackState, "playerState"> => ({
  playerState: (typeof state === "string" ? state : state?.type) || otherwise,
});

export const atRate = ({ playbackRate }: { playbackRate: number }): Change => ({
  rate: playbackRate,
  playerState: playbackRate === 0 ? "pause" : "play",
});

const started = (event: NamedEvent): Change => ({
  ...toPlayerState(event, "play"),
  loadedVideo: true,
  paused: false,
  rate: 1,
});

const mediaEvents = Object.fromEntries(
  MEDIA_EVENTS.map((name) => [name, (event: NamedEvent) => toPlayerState(event)]),
);

/** What each event changes; the others change nothing. */
export const STATE_CHANGES: PlayerEventTable<Change> = {
  ...mediaEvents,
  canplay: () => (playerManager.getDuration() ? { playerState: "canplay", rate: 1 } : {}),
  loadeddata: (event) => toPlayerState(event, "loadeddata"),
  load: started,
  play: started,
  pause: (event) => ({ ...toPlayerState(event, "pause"), paused: true, rate: 0 }),
  ratechange: (_event, { playbackRate } = {}) =>
    playbackRate === undefined ? {} : atRate({ playbackRate }),
  volumechange: ({ data }) => (typeof data?.volume === "number" ? { volume: data.volume } : {}),
  ended: () => ({ playerState: "ended" }),
  error: (error) => ({ error, playerState: "error" }),
};

/** The same record where nothing changed, so that nothing is drawn again. */
export function changeState(state: PlaybackState, change: Change): PlaybackState {
  const next = { ...state, ...change };
  const isChanged = Object.entries(next).some(
    ([name, value]) => Reflect.get(state, name) !== value,
  );
  return isChanged ? next : state;
}
