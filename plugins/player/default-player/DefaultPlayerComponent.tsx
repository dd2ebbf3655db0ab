/*
 * Runs one mounted film as a class component that keeps its playback values in a plain field,
 * outside React's state. Seeks, track choices and key events go through `change`, which replaces
 * that field and asks React to redraw if a value that the view needs has moved. Play and pause may
 * go to the host's native module instead. The handlers for the view's events are built from this
 * instance and passed down by `render`. A new address or cast state arrives as props and is dealt
 * with after the update, by calling `change` once more.
 */
import { GENERAL_EVENT } from "@sunvale/foundation/analytics/events";
import { AnalyticsTracker } from "@sunvale/foundation/analytics/tracker";
import type { AppStateName } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import { PLAYER_VIEW } from "@sunvale/host/player/contract";
import { Component, type ComponentRef } from "react";
import { findNodeHandle, type View } from "react-native";
import type { DrivenPlayer } from "../core/instance/PlayerNative";
import type { LanguageTrack } from "../core/model";
import { SEEK_TIME } from "./defaults";
import { Categories, createLogger, Subsystem } from "./logging";
import { listenToView, type PlayingFilm } from "./nativeEvents";
import { PlayerLayers } from "./PlayerLayers";
import { castStateOf, type DefaultPlayerProps, type Playback, startOfPlayback } from "./playback";
import { canSeekLive, toViewProps } from "./viewProps";

const logger = createLogger({ category: Categories.PLAYER, subsystem: Subsystem });

/** Views that are controlled by native commands, on devices that support them. */
const COMMANDED_VIEWS: readonly unknown[] = [PLAYER_VIEW, "PlayerModule"];

/** The values that the view gets as props. All others change often during a film, and must not redraw it. */
const DRAWN = ["paused", "seek", "audioTrackId", "subtitlesTrackId", "keyEvent"] as const;

const sourceOf = ({ entry }: DefaultPlayerProps) => entry.content?.src;

/** Plays one film: passes commands to the native view, and the view's events to the rest of the app. */
export class DefaultPlayerComponent
  extends Component<DefaultPlayerProps, { drawn: Playback }>
  implements DrivenPlayer, PlayingFilm
{
  /** The latest state. React's state holds the one that was drawn last. */
  playback = startOfPlayback(this.props);
  /**
   * Must stay below `playback`: field initialisers run in order, and this one reads it.
   */
  override state = { drawn: this.playback };
  _root: ComponentRef<typeof View> | null = null;
  playbackStarted = false;
  onVideoLoadCalled = false;
  readonly analyticsTracker = new AnalyticsTracker(this.props.entry);
  /**
   * Built once per instance, after the fields above have their first values.
   */
  private readonly listeners = listenToView(this);

  /**
   * Replaces `playback` at once, so a getter or a second call right after this one sees the new
   * values before React has drawn them. `whenDrawn` runs after the redraw, or immediately if none
   * is needed.
   */
  change(changes: Partial<Playback>, whenDrawn?: () => void): void {
    const before = this.playback;
    const now = { ...before, ...changes };
    this.playback = now;
    const { pluginConfiguration } = this.props;
    // Values are compared by identity. A `currentTime` that goes from 12 to 13 redraws nothing
    // unless it flips `canSeekLive`, while a new `seek` object redraws even if its numbers are the
    // same.
    const isDrawnAnew =
      DRAWN.some((name) => before[name] !== now[name]) ||
      canSeekLive(before, pluginConfiguration) !== canSeekLive(now, pluginConfiguration);
    if (isDrawnAnew) this.setState({ drawn: now }, whenDrawn);
    else whenDrawn?.();
    // Comes after the field is replaced, so an owner that calls `getState` from this callback
    // reads the new values.
    if (before.isAd !== now.isAd || before.paused !== now.paused) this.props.onPlaybackChange?.();
  }

  /**
   * `fullscreen` is owned by the props, so it is laid over a copy of the playback values here.
   */
  getState(): Playback {
    return { ...this.playback, fullscreen: Boolean(this.props.fullscreen) };
  }

  getPluginConfiguration() {
    return this.props.pluginConfiguration;
  }

  getCurrentTime(): number {
    return this.playback.currentTime;
  }

  getDuration(): number {
    return this.playback.duration;
  }

  // Commands

  play(): void {
    this.command("play", false);
  }

  pause(): void {
    this.command("pause", true);
  }

  /** A view that takes commands reports itself that it has paused; others follow their `paused` prop. */
  private command(name: "play" | "pause", paused: boolean): void {
    // Changes `paused` itself if the view takes no commands, the module lacks this one, or the
    // view's ref is not set.
    const module = this.usesNativeCommands() ? getHost().playerModule : undefined;
    if (!module?.[name] || !this._root) {
      this.change({ paused });
      return;
    }
    // Sends nothing when the film is already in the wanted state: `play` with `paused` false gives
    // a null handle.
    const handle = this.playback.paused === paused ? null : findNodeHandle(this._root);
    if (handle !== null) module[name](handle);
  }

  private usesNativeCommands(): boolean {
    return COMMANDED_VIEWS.includes(this.props.PlayerComponent);
  }

  stopBackgroundPlayback(): void {
    if (this.usesNativeCommands()) getHost().playerModule?.stopBackgroundPlayback?.();
  }

  seeking(time: number, tolerance = 1): void {
    // NaN has the type "number", so it needs its own test.
    if (typeof time !== "number" || Number.isNaN(time)) {
      logger.error(`Specified time is not a number time: ${time}`);
      return;
    }
    const jump = () => this.change({ seek: { time, tolerance } });
    if (time !== this.playback.seek.time) {
      jump();
      return;
    }
    // The view jumps only when the prop changes, so it is cleared first. A later jump may have replaced it by the
    // time that is drawn.
    const nowhere = {};
    this.change({ seek: nowhere }, () => {
      // Example: 30 is asked for again, then 80 before the empty value is drawn. `playback.seek`
      // is now the object for 80, so the repeated 30 is dropped.
      if (this.playback.seek === nowhere) jump();
    });
  }

  forward(step = SEEK_TIME): void {
    this.moveBy(step);
  }

  rewind(step = SEEK_TIME): void {
    this.moveBy(-step);
  }

  /**
   * Keeps the target between 0 and the end. In a film of 100 seconds, 10 forward from 95 gives
   * 100, and 10 back from 5 gives 0. In a live stream at 30, forward gives 20 and back gives 40,
   * at most `seekableDuration`; while that is undefined it counts as 0, and so does the target.
   */
  private moveBy(step: number): void {
    const { isLive, currentTime, duration, seekableDuration = 0 } = this.playback;
    // The positions of a live stream count back from its edge.
    const [target, end] = isLive
      ? [currentTime - step, seekableDuration]
      : [currentTime + step, duration];
    this.change({ seek: { time: Math.max(0, Math.min(target, end)), tolerance: 1 } });
  }

  setLanguage(track: LanguageTrack | null = null): void {
    // An ID of 0 is accepted. The "Off" track needs an ID too, although it is then stored as null.
    if (track?.id === undefined || track.id === null) {
      const message =
        "Failed to set Audio or Text track. Language track is missing required parameter ID";
      logger.error({ message, data: { selected: track } });
    } else if (track.trackType === "text") {
      this.change({ subtitlesTrackId: track.language === "Off" ? null : track.id });
    } else if (track.trackType === "audio") {
      this.change({ audioTrackId: track.id });
    }
  }

  /**
   * Leaving "active" pauses on a television, and elsewhere unless `nowPlayingEnabled` is exactly
   * true. A step between two states that are not "active" does nothing.
   */
  appStateChange(next: AppStateName, previous: AppStateName): void {
    if (next === previous) return;
    if (next === "active") this.play();
    else if (previous === "active" && (isTV() || !this.playsInBackground())) this.pause();
  }

  private playsInBackground(): boolean {
    return this.props.pluginConfiguration.nowPlayingEnabled === true;
  }

  onKeyDown(keyEvent: unknown): void {
    this.change({ keyEvent });
  }

  handleAnalyticEvent(name: string, payload: object | null = {}): void {
    const { playerPluginIdentifier, entry } = this.props;
    // `player_type` comes last, so it wins over a field of that name in the payload. Spreading a
    // null payload adds nothing.
    const event = { ...payload, player_type: playerPluginIdentifier };
    this.analyticsTracker.handleAnalyticEvent(name, event, entry, this.getState());
  }

  // Changes of the film

  override componentDidMount(): void {
    this.handleAnalyticEvent(GENERAL_EVENT.player_presented);
  }

  /** Skips the update when the entry loses its address: the film is about to close, or to get another address. */
  override shouldComponentUpdate(next: DefaultPlayerProps): boolean {
    // React replaces `this.props` even when an update is skipped. A later address is therefore
    // compared with a missing one, gets drawn, and counts as a new film in `componentDidUpdate`.
    return !sourceOf(this.props) || Boolean(sourceOf(next));
  }

  override componentDidUpdate(previous: DefaultPlayerProps): void {
    // Stands before the return because a cast can start or end while the address stays the same.
    this.followCast();
    if (sourceOf(previous) === sourceOf(this.props)) return;
    this.stopBackgroundPlayback();
    this.playbackStarted = false;
    this.change({
      isAd: false,
      isInAdBreak: false,
      isBufferingReported: false,
      displayOverlay: false,
    });
  }

  private followCast(): void {
    const isCastConnected = castStateOf(this.props).isConnected ?? false;
    // Compares with the value from the previous update, so playback is stopped on the step to
    // connected and not again on later updates. The `change` below must come second, or that step
    // would go unseen.
    if (isCastConnected && !this.playback.isCastConnected) this.stopBackgroundPlayback();
    this.change({ isCastConnected });
  }

  override componentWillUnmount(): void {
    this.stopBackgroundPlayback();
    this.playbackStarted = false;
    this.handleAnalyticEvent(GENERAL_EVENT.session_end);
    this.handleAnalyticEvent(GENERAL_EVENT.player_closed);
  }

  /**
   * Kept in a field so that its identity is stable. With a new function at each draw, React would
   * call the old one with null and the new one with the view every time.
   */
  private readonly keepRoot = (root: ComponentRef<typeof View> | null) => {
    this._root = root;
  };

  override render() {
    // Draws from `playback`, not from `state.drawn`, so a redraw for another reason also shows the
    // newest values. `paused` is spread after `toViewProps` and therefore wins for a view without
    // a native `play`.
    const isCommanded = this.usesNativeCommands() && Boolean(getHost().playerModule?.play);
    const view = {
      ...this.listeners,
      ...toViewProps(this.props, this.playback),
      ...(isCommanded ? {} : { paused: this.playback.paused }),
      ref: this.keepRoot,
    };
    return <PlayerLayers player={this.props} view={view} />;
  }
}
