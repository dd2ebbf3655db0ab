/*
 * Turns the events of the native or browser player view into state changes, listener calls and
 * analytics reports. listenToView makes one handler for each event name; it unwraps the event and
 * runs that name's steps from STEPS in order. The steps share the film's playback state, whose
 * flags keep repeated events from being reported twice. Events that the app does not use get a
 * handler that logs a warning.
 */
import {
  AD_EVENT,
  GENERAL_EVENT,
  PLAYBACK_EVENT,
  QOS_EVENT,
} from "@sunvale/foundation/analytics/events";
import type {
  PlaybackReport,
  PlayerViewEvents,
  PlayerViewHandlers,
} from "@sunvale/host/player/contract";
import type { PlaybackEvents, PlayerInstanceListener } from "../core/model";
import { Categories, createLogger, Subsystem } from "./logging";
import type { DefaultPlayerProps, Playback } from "./playback";
import { parseLanguageTracks } from "./tracks";

const logger = createLogger({ category: Categories.PLAYER, subsystem: Subsystem });

/** The part of a film's component that the view's events use. */
export interface PlayingFilm {
  readonly props: DefaultPlayerProps;
  readonly playback: Playback;
  /** True once the film's source has loaded. */
  playbackStarted: boolean;
  /** True once a film has been reported to analytics as loaded. */
  onVideoLoadCalled: boolean;
  change(changes: Partial<Playback>, whenDrawn?: () => void): void;
  handleAnalyticEvent(name: string, payload?: object | null): void;
}

type Step<Event> = (film: PlayingFilm, event: Event) => void;
type EventName = keyof PlayerViewEvents;
/**
 * onTimeUpdate is excluded because goOn builds its payload from the times and the current item,
 * while tell passes the view's event on unchanged.
 */
type ToldEvent = Exclude<keyof PlaybackEvents, "onTimeUpdate">;

const set =
  (changes: Partial<Playback>): Step<unknown> =>
  (film) =>
    film.change(changes);

const tell =
  <Name extends ToldEvent>(name: Name): Step<PlaybackEvents[Name]> =>
  ({ props }, event) => {
    const listener: Pick<PlayerInstanceListener, ToldEvent> = props;
    listener[name]?.(event);
  };

const report =
  (name: string): Step<object | null> =>
  (film, event) =>
    film.handleAnalyticEvent(name, event);

/**
 * Unlike report, withholds the event, so analytics gets the name without a payload.
 */
const reportAlone =
  (name: string): Step<unknown> =>
  (film) =>
    film.handleAnalyticEvent(name);

const send =
  (name: string): Step<unknown> =>
  ({ props }, event) =>
    props.playerEvent(name, event);

/** The steps for each event of the view, in order. */
const STEPS: { readonly [Name in EventName]: readonly Step<PlayerViewEvents[Name]>[] } = {
  onVideoLoad: [load],
  onVideoProgress: [goOn],
  onVideoBuffer: [buffer],
  onBufferStart: [startBuffering],
  onBufferComplete: [
    set({ buffering: false, isBufferingReported: false }),
    tell("onBufferComplete"),
    report(PLAYBACK_EVENT.buffer_complete),
  ],
  onPlaybackStalled: [({ props }) => props.updatePlayerState("stalled")],
  onVideoEnd: [end],
  onVideoError: [
    report(PLAYBACK_EVENT.error),
    ({ props }, { message }) => props.onError?.(new Error(message)),
  ],
  onTracksChanged: [changeTracks],
  onPlayerPause: [
    set({ paused: true }),
    ({ props }, event) => props.onPause?.(event ?? null),
    report(PLAYBACK_EVENT.pause),
  ],
  onPlayerResume: [resume],
  onPlaybackRateChange: [changeRate],
  onPlayerSeekStart: [tell("onSeekStart"), report(PLAYBACK_EVENT.seek_start)],
  onPlayerSeekComplete: [
    set({ buffering: false }),
    tell("onSeekComplete"),
    report(PLAYBACK_EVENT.seek_complete),
  ],
  onVideoBandwidthUpdate: [report(QOS_EVENT.bitrate_changed)],
  onPlayerNext: [report(PLAYBACK_EVENT.next)],
  onPlayerPrevious: [report(PLAYBACK_EVENT.previous)],
  onPlayerStop: [report(PLAYBACK_EVENT.stop)],
  onPlayerSessionStart: [reportAlone(GENERAL_EVENT.session_start)],
  onPlayerSessionEnd: [reportAlone(GENERAL_EVENT.session_end)],
  onVideoFullscreenPlayerDidDismiss: [
    ({ props }, event) => props.onFullscreenPlayerDidDismiss?.(event),
  ],
  onAdBegin: [set({ isAd: true, buffering: false }), report(AD_EVENT.ad_start)],
  onAdBreakBegin: [
    set({ isAd: true, isInAdBreak: true, buffering: false }),
    report(AD_EVENT.ad_break_start),
  ],
  onAdBreakEnd: [set({ isAd: false, isInAdBreak: false }), report(AD_EVENT.ad_break_completed)],
  onAdEnd: [
    (film) => film.change({ isAd: film.playback.isInAdBreak }),
    report(AD_EVENT.ad_complete),
  ],
  onAdError: [set({ isAd: false, isInAdBreak: false }), report(AD_EVENT.ad_error)],
  onAdRequest: [report(AD_EVENT.ad_request)],
  onAdClicked: [report(AD_EVENT.ad_clicked), send("ad-clicked")],
  onAdTapped: [report(AD_EVENT.ad_tapped), send("ad-tapped")],
};

/** Native players also send these events, which the app does not use. */
const UNHANDLED = [
  "onReadyForDisplay",
  "onVideoLoadStart",
  "onVideoFullscreenPlayerDidPresent",
  "onVideoFullscreenPlayerWillDismiss",
  "onVideoFullscreenPlayerWillPresent",
  "onTimedMetadata",
  "eventSubtitlesChange",
  "onAudioFocusChanged",
  "onVideoExternalPlaybackChange",
  "onVideoAudioBecomingNoisy",
];

/**
 * STEPS names this function and the ones below before they are declared. That works because
 * function declarations are hoisted; as constants they would throw when the module loads.
 */
function load(film: PlayingFilm, event: PlaybackReport) {
  const { currentTime, duration } = event;
  // A negative duration drops the whole event: the film keeps its state and no listener hears of a
  // load.
  if (duration < 0) return;
  film.change({ currentTime, duration, buffering: false }, () => {
    film.props.onVideoLoad?.(event);
    // onVideoLoad follows each accepted load, onLoad just the first one.
    if (!film.playbackStarted) {
      film.playbackStarted = true;
      film.props.onLoad?.(event);
    }
    // A load during an ad leaves onVideoLoadCalled unset, so a later load outside the ad is still
    // reported to analytics.
    if (film.playback.isAd || film.onVideoLoadCalled) return;
    film.handleAnalyticEvent(PLAYBACK_EVENT.load_video);
    film.onVideoLoadCalled = true;
  });
}

function goOn(film: PlayingFilm, event: PlaybackReport) {
  const { currentTime, duration, seekableDuration, isLive } = event;
  // The overlay flag survives while time stands still or moves on. After an end at 100 seconds, a
  // report at 0 clears it, and the next end counts again.
  const times = { currentTime, duration, seekableDuration, isLive };
  // Allows another end after a film has started again.
  const displayOverlay = film.playback.displayOverlay && currentTime >= film.playback.currentTime;
  // Progress also clears resume and isBufferingReported, so the next resume and the next wait are
  // reported to analytics again.
  film.change({ ...times, resume: false, isBufferingReported: false, displayOverlay });
  film.props.onTimeUpdate?.({ ...times, item: film.props.entry });
}

/** A page's player reports this again once the film is loaded, since the first pictures are still on their way. */
function startBuffering(film: PlayingFilm, event: PlayerViewEvents["onBufferStart"]) {
  // Has to be read before the change below sets it. Two starts without progress or a completed
  // wait between them call the listener twice but reach analytics once.
  const { isBufferingReported } = film.playback;
  film.change({ buffering: true, isBufferingReported: true });
  film.props.onBufferStart?.(event);
  if (!isBufferingReported) film.handleAnalyticEvent(PLAYBACK_EVENT.buffer_start, event);
}

/** During a pause only the end of a wait counts, or the controls would show a spinner in place of "play". */
function buffer(film: PlayingFilm, event: PlayerViewEvents["onVideoBuffer"]) {
  const { paused, buffering } = film.playback;
  // While paused, this lets through just one case: the event says that buffering is over and the
  // state still says that it goes on.
  if (paused && (event.isBuffering || !buffering)) return;
  // Runs the steps of the dedicated buffer events, so players that send only onVideoBuffer have
  // the same effects.
  follow(film, event.isBuffering ? "onBufferStart" : "onBufferComplete", { ...event });
  // Skipped during a pause, as the end of a wait would otherwise set the player state to
  // "playing".
  if (!paused) film.props.updatePlayerState(event.isBuffering ? "loadstart" : "playing");
}

/** Ignores every second end, since some players report it twice. */
function end(film: PlayingFilm) {
  // The flag works as a toggle: the first end turns it on and is reported, a second one turns it
  // off and stops here. Without progress between them, a third would be reported again.
  const displayOverlay = !film.playback.displayOverlay;
  film.change({ displayOverlay });
  if (!displayOverlay) return;
  film.handleAnalyticEvent(PLAYBACK_EVENT.complete);
  film.props.onEnded?.({});
}

function changeTracks(film: PlayingFilm, event: PlayerViewEvents["onTracksChanged"]) {
  const tracks = parseLanguageTracks(event);
  const { subtitles, audioTracks } = tracks;
  const { selectedAudioTrack, selectedTextTrack } = event;
  // The state takes everything that was parsed. The listener gets the parsed lists but the
  // selected tracks as the event gave them, and is called through the callback of the change.
  film.change(tracks, () =>
    film.props.onTracksChanged?.({
      subtitles,
      audioTracks,
      selectedAudioTrack,
      selectedTextTrack,
    }),
  );
}

function resume(film: PlayingFilm, event: PlayerViewEvents["onPlayerResume"]) {
  // The resume flag means that this start has already been reported. It is read before the changes
  // below, and goOn clears it.
  const { isAd, resume: isReported } = film.playback;
  film.change({ paused: false });
  film.props.onPlay?.({ nativeEvent: event ?? null });
  // The listener above hears of each resume, analytics does not: ads are skipped, and of two
  // resumes without progress between them only the first is reported.
  if (isAd || isReported) return;
  film.change({ resume: true, buffering: false });
  film.handleAnalyticEvent(PLAYBACK_EVENT.play, event);
}

function changeRate(film: PlayingFilm, event: PlayerViewEvents["onPlaybackRateChange"]) {
  const { playbackRate } = event;
  // Ignores a repeated rate, so that listeners hear only of real changes.
  if (playbackRate === film.playback.rate) return;
  film.change({ rate: playbackRate });
  film.props.onPlaybackRateChange?.(event);
  // A rate of 0 is stored and passed on but does not count as playing. Going from 0 back to 1
  // calls onPlay.
  if (playbackRate <= 0) return;
  film.change({ buffering: false });
  film.props.onPlay?.({ ...event });
}

function follow<Name extends EventName>(
  film: PlayingFilm,
  name: Name,
  event: PlayerViewEvents[Name],
) {
  for (const step of STEPS[name]) step(film, event);
}

interface Wrapped<Event> {
  nativeEvent: Event;
}

/**
 * The null check must come before "in", which throws on null, whose typeof is also "object".
 * Events without a payload therefore pass through unchanged.
 */
const isWrapped = <Event>(event: Event | Wrapped<Event>): event is Wrapped<Event> =>
  typeof event === "object" && event !== null && "nativeEvent" in event;

const isEventName = (name: string): name is EventName => Object.hasOwn(STEPS, name);

/**
 * The event handlers of a film's view. Native views wrap their events in `nativeEvent`, the browser's player does
 * not.
 */
export function listenToView(film: PlayingFilm): PlayerViewHandlers {
  const handlerOf =
    <Name extends EventName>(name: Name) =>
    (event: PlayerViewEvents[Name] | Wrapped<PlayerViewEvents[Name]>) =>
      follow(film, name, isWrapped(event) ? event.nativeEvent : event);

  const warnOf = (eventName: string) => (event: unknown) =>
    logger.warning({
      message: "You have invoked an event that is being deprecated or unhandled",
      data: { eventName, nativeEvent: (isWrapped(event) ? event.nativeEvent : event) ?? null },
    });

  // Later entries win. A name that gets steps must leave UNHANDLED, or the warning would replace
  // its handler.
  return Object.fromEntries([
    ...Object.keys(STEPS)
      .filter(isEventName)
      .map((name) => [name, handlerOf(name)]),
    ...UNHANDLED.map((name) => [name, warnOf(name)]),
  ]);
}
