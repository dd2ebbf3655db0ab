import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { attempt } from "@sunvale/foundation/events/attempt";
import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import { entryType } from "@sunvale/foundation/navigation/itemTypes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumber } from "@sunvale/foundation/values/numbers";
import type { AppStateName, Unsubscribe } from "@sunvale/host/contract";
import { createListeners } from "@sunvale/host/listeners";
import type { PlaybackReport, SeekReport } from "@sunvale/host/player/contract";
import { bindOperations } from "../bindOperations";
import type {
  LanguageTrack,
  LoadEvent,
  PlaybackEvents,
  PlayerInstanceListener,
  PlayerState,
  TracksState,
} from "../model";

export const playerLogger = utilsLogger.addSubsystem("PlayerInstanceController");

const isLength = (value: unknown): value is number => typeof value === "number" && value >= 0;

export interface PlayerOptions {
  listener: PlayerInstanceListener;
  startPosition?: number | null;
}

/**
 * One playing film, as the rest of the app uses it. A player plugin passes its events through this object, so that
 * its positions are up to date when listeners are called. Times are in seconds.
 */
export class Player {
  contentPosition: number | null = null;
  contentDuration: number | null = null;
  seekableDuration: number | null = null;
  adPosition: number | null = null;
  adDuration: number | null = null;
  /** The target of a jump that has not finished. */
  seekPosition: number | null = null;
  /** The position at which the next loaded film starts. */
  startPosition: number | null;
  /** True while a loaded film waits for its start position, because it cannot be sought in yet. */
  awaitsStart = false;
  _isLive = false;
  readonly listeners = new Map<string, PlayerInstanceListener>();
  readonly originalListener: PlayerInstanceListener;
  private readonly changes = createListeners<void>();

  constructor({ listener, startPosition = null }: PlayerOptions) {
    this.originalListener = listener;
    this.startPosition = startPosition;
    bindOperations(this);
  }

  getContentPosition(): number | null {
    return this.contentPosition;
  }

  getContentDuration(): number | null {
    return this.contentDuration;
  }

  getSeekableDuration(): number | null {
    return this.seekableDuration;
  }

  getDuration(): number | null {
    return this.isAd() ? this.adDuration : this.contentDuration;
  }

  getPosition(): number | null {
    return this.seekPosition ?? (this.isAd() ? this.adPosition : this.contentPosition);
  }

  getEntry(): FeedEntry | null {
    return null;
  }

  /** Players from outside report their steps here. */
  logState(_step?: string, _data?: unknown): void {}

  /** An advert's times are stored separately, so that the film's remain. */
  setPlaybackState({ currentTime, duration, seekableDuration, isLive }: PlaybackReport): void {
    if (isEmptyOrNil(currentTime)) return;
    this._isLive = isLive ?? false;
    if (this.isAd()) {
      this.adDuration = duration;
      this.adPosition = currentTime;
      return;
    }
    if (isLength(seekableDuration)) this.seekableDuration = seekableDuration;
    if (isLength(duration)) this.contentDuration = duration;
    if (isLength(currentTime)) this.contentPosition = currentTime;
  }

  getState(): PlayerState | null {
    return null;
  }

  hasSeekableDuration(): boolean {
    return Number(this.seekableDuration) > 0;
  }

  hasContentDuration(): boolean {
    return Number(this.contentDuration) > 0;
  }

  isAd(): boolean {
    return this.getState()?.isAd === true;
  }

  isSeeking(): boolean {
    return this.seekPosition !== null;
  }

  isPaused(): boolean {
    return this.getState()?.paused === true;
  }

  isPlaying(): boolean {
    const { playing, paused } = this.getState() ?? {};
    return playing ?? paused === false;
  }

  isBuffering(): boolean | undefined {
    return this.getState()?.buffering;
  }

  /** A film is live if its entry or its stream says so. */
  isLive(): boolean {
    const entry = this.getEntry();
    return (
      (entry !== null && entryType(entry) === "channel") ||
      getBoolFromConfigValue(entry?.extensions?.live) ||
      getBoolFromConfigValue(entry?.extensions?.isLive) ||
      this._isLive
    );
  }

  // These do nothing here; players that support them override them.

  seekTo(_position: number): void {}

  forward(_seconds: number | null): void {}

  rewind(_seconds: number | null): void {}

  play(): void {}

  pause(): void {}

  togglePlayPause(): void {}

  closeNativePlayer(): void {}

  setLanguage(_track: LanguageTrack): void {}

  selectTrack(_track: LanguageTrack): void {}

  appStateChange(_next: AppStateName, _previous: AppStateName): void {}

  getTracksState(): TracksState {
    return { subtitles: [], audioTracks: [], audioTrackId: null, subtitlesTrackId: null };
  }

  getPluginConfiguration(): Record<string, unknown> | null | undefined {
    return null;
  }

  disableBufferAnimation(): boolean {
    return true;
  }

  isCellPlayer(): boolean {
    return false;
  }

  /** The position at which the viewer left the entry; null when the film starts elsewhere anyway. */
  getContinueWatchingOffset({
    entry,
    ignoreContinueWatching,
  }: {
    entry: FeedEntry | null | undefined;
    ignoreContinueWatching?: boolean;
  }): number | null {
    if (ignoreContinueWatching) {
      playerLogger.log(
        `getContinueWatchingOffset: no continue watching data to skip for entry ${entry?.id}, title: ${entry?.title}`,
      );
      return null;
    }
    return toNumber(entry?.extensions?.resumeTime) || null;
  }

  /** A listener with the same id is replaced. Returns the function that removes it. */
  addListener({ id, listener }: { id: string; listener: PlayerInstanceListener }): () => void {
    this.listeners.set(id, listener);
    return () => this.removeListener(id);
  }

  removeListener(id: string): void {
    this.listeners.delete(id);
  }

  /** Subscribes to all changes of this player; returns the function that ends that. */
  subscribe(onChange: () => void): Unsubscribe {
    return this.changes.subscribe(onChange);
  }

  /** A plugin's props, with its events passed through this player. */
  wrappedProps<Props extends object>(props: Props) {
    const events = {
      onSeekStart: this.onSeekStart,
      onSeekComplete: this.onSeekComplete,
      onEnded: this.onEnded,
      onError: this.onError,
      onLoad: this.onLoad,
      onPause: this.onPause,
      onPlay: this.onPlay,
      onPlaybackRateChange: this.onPlaybackRateChange,
      onTimeUpdate: this.onTimeUpdate,
      onTracksChanged: this.onTracksChanged,
      onVideoLoad: this.onVideoLoad,
      onBufferStart: this.onBufferStart,
      onBufferComplete: this.onBufferComplete,
      onPlaybackChange: this.onPlaybackChange,
    };
    return { ...props, ...events };
  }

  onVideoLoad(event: LoadEvent): void {
    this.seekPosition = null;
    this.setPlaybackState(event);
    this.tell("onVideoLoad", event);
  }

  onLoad(event: LoadEvent): void {
    this.setPlaybackState(event);
    this.tell("onLoad", event);
  }

  /** During a jump its target is reported as the position. */
  onTimeUpdate(report: PlaybackReport): void {
    const currentTime = this.seekPosition ?? report.currentTime;
    this.setPlaybackState({ ...report, currentTime });
    this.notifyPlayHeadPositionUpdate();
  }

  notifyPlayHeadPositionUpdate(): void {
    this.tell("onTimeUpdate", {
      currentTime: this.getPosition(),
      duration: this.getDuration(),
      item: this.getEntry(),
      seekableDuration: this.seekableDuration,
      isLive: this.isLive(),
    });
  }

  onSeekStart(event: SeekReport): void {
    this.setPlaybackState(event);
    this.seekPosition ??= event.seekTime;
    this.tell("onSeekStart", event);
  }

  onSeekComplete(event: SeekReport): void {
    this.setPlaybackState(event);
    this.seekPosition = null;
    this.tell("onSeekComplete", event);
  }

  onError(error: PlaybackEvents["onError"]): void {
    this.seekPosition = null;
    this.tell("onError", error);
  }

  onEnded(event: PlaybackEvents["onEnded"]): void {
    this.tell("onEnded", event);
  }

  onPause(event: PlaybackEvents["onPause"]): void {
    this.tell("onPause", event);
  }

  onPlay(event: PlaybackEvents["onPlay"]): void {
    this.tell("onPlay", event);
  }

  onPlaybackRateChange(event: PlaybackEvents["onPlaybackRateChange"]): void {
    this.tell("onPlaybackRateChange", event);
  }

  onTracksChanged(event: PlaybackEvents["onTracksChanged"]): void {
    this.tell("onTracksChanged", event);
  }

  onBufferStart(event: PlaybackEvents["onBufferStart"]): void {
    this.tell("onBufferStart", event);
  }

  onBufferComplete(event: PlaybackEvents["onBufferComplete"]): void {
    this.tell("onBufferComplete", event);
  }

  onPlaybackChange(): void {
    this.changes.send();
  }

  /** Copies the listeners: one that is added or removed during an event is affected from the next event on. */
  private tell<Name extends keyof PlaybackEvents>(name: Name, event: PlaybackEvents[Name]): void {
    for (const listener of [this.originalListener, ...this.listeners.values()]) {
      attempt(`A listener for "${name}"`, () => listener[name]?.(event));
    }
    this.changes.send();
  }
}
