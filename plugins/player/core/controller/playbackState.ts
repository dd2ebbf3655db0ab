import { MEDIA_EVENTS } from "../events";
import { playerManager } from "../playerManager";
import type { PlayerEventTable } from "./listenToPlayer";

export const PLAYER_STATES = {
  PLAY: "Play",
  PAUSE: "Pause",
  LOADING: "Loading",
  STOP: "Stop",
  ERROR: "Error",
} as const;

/** The controller's state of its film, which the plugin gets as props. */
export interface PlaybackState {
  autoplay: boolean;
  error: unknown;
  muted: boolean;
  paused: boolean;
  /** The name of the last event that changed it. */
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

/** Plugins report the name of their state, or the event that caused it. */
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

/** The changes that each event makes; other events change nothing. */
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

/** Returns the same record when nothing changed, so that nothing is drawn again. */
export function changeState(state: PlaybackState, change: Change): PlaybackState {
  // A film that has failed closes, and says so until then, whatever its player still reports.
  if (state.playerState === "error" && change !== INITIAL_STATE) return state;
  const next = { ...state, ...change };
  const isChanged = Object.entries(next).some(
    ([name, value]) => Reflect.get(state, name) !== value,
  );
  return isChanged ? next : state;
}
