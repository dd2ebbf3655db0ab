import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { AppStateName } from "@sunvale/host/contract";
import type { PlaybackReport, SeekReport } from "@sunvale/host/player/contract";
import type { RefObject } from "react";
import type { LanguageTrack, LoadEvent, PlayerInstanceListener, PlayerState } from "../model";
import { Player, playerLogger } from "./Player";

/** The operations that a film's component may offer to its controller. Those that it lacks do nothing. */
export interface DrivenPlayer {
  readonly props: {
    readonly entry?: FeedEntry | null;
    readonly pluginConfiguration?: Record<string, unknown>;
  };
  /** The native view; undefined while there is none. */
  _root?: unknown;
  getState?(): PlayerState;
  seeking?(time: number, tolerance?: number): void;
  play?(): void;
  pause?(): void;
  /** Without it the controller calls `play` or `pause`. */
  togglePlayPause?(): void;
  setLanguage?(track: LanguageTrack | null): void;
  appStateChange?(next: AppStateName, previous: AppStateName): void;
  closeNativePlayer?(): void;
}

interface PlayerNativeOptions {
  player: RefObject<DrivenPlayer | null>;
  listener: PlayerInstanceListener & { entry?: FeedEntry | null };
}

/** Controls a film through its component, and starts it where the viewer left it. */
export class PlayerNative extends Player {
  readonly playerComponent: RefObject<DrivenPlayer | null>;
  /** The address of the film that the latest times belong to. */
  private source: string | undefined;
  private wasAd = false;
  /** The position at which the latest load starts, moved by each jump; null once the film's times show that it plays. */
  private startedAt: number | null = null;

  constructor({ player, listener }: PlayerNativeOptions) {
    super({ listener });
    this.playerComponent = player;
    const entry = this.getEntry() ?? listener.entry;
    this.startPosition = this.getContinueWatchingOffset({ entry });
    this.source = entry?.content?.src;
  }

  currentPlayerComponent(): DrivenPlayer | null {
    return this.playerComponent.current;
  }

  getInstance(): RefObject<DrivenPlayer | null> {
    return this.playerComponent;
  }

  getProps(): DrivenPlayer["props"] | undefined {
    return this.currentPlayerComponent()?.props;
  }

  override getState(): PlayerState {
    return this.currentPlayerComponent()?.getState?.() ?? {};
  }

  override getEntry(): FeedEntry | null {
    return this.getProps()?.entry ?? null;
  }

  override getPluginConfiguration(): Record<string, unknown> | undefined {
    return this.getProps()?.pluginConfiguration;
  }

  override disableBufferAnimation(): boolean {
    return false;
  }

  override play(): void {
    this.currentPlayerComponent()?.play?.();
  }

  override pause(): void {
    this.currentPlayerComponent()?.pause?.();
  }

  override togglePlayPause(): void {
    const component = this.currentPlayerComponent();
    if (component?.togglePlayPause) component.togglePlayPause();
    else if (this.isPaused()) this.play();
    else this.pause();
  }

  override closeNativePlayer(): void {
    this.currentPlayerComponent()?.closeNativePlayer?.();
  }

  override setLanguage(track: LanguageTrack | null): void {
    this.currentPlayerComponent()?.setLanguage?.(track);
  }

  override appStateChange(next: AppStateName, previous: AppStateName): void {
    this.currentPlayerComponent()?.appStateChange?.(next, previous);
  }

  override seekTo(position: number): void {
    if (!this.seekableDuration) {
      warnOfSeek();
      return;
    }
    const component = this.currentPlayerComponent();
    if (!component?.seeking) return;
    const target = Math.max(0, Math.min(position, this.seekableDuration));
    if (this.isSeeking()) this.seekPosition = target;
    if (this.startedAt !== null) this.startedAt = target;
    component.seeking(target);
  }

  override forward(seconds: number | null): void {
    // The positions of a live stream count back from its edge.
    this.moveBy(this._isLive ? -Number(seconds) : Number(seconds));
  }

  override rewind(seconds: number | null): void {
    this.moveBy(this._isLive ? Number(seconds) : -Number(seconds));
  }

  /** Starts from the target of an unfinished jump, so that quick presses add up. Without a length nothing moves. */
  private moveBy(seconds: number): void {
    const component = this.currentPlayerComponent();
    if (!component?.seeking || this.contentPosition === null || !seconds) return;
    // A key pressed during an advert must not move the film behind it.
    if (this.isAd()) return;
    this.endOldJump();
    // Until the film's times show that it plays, its position may still be that of its beginning.
    const target = (this.seekPosition ?? this.startedAt ?? this.contentPosition) + seconds;
    if (seconds > 0 && !this.seekableDuration) {
      warnOfSeek();
      return;
    }
    this.seekPosition =
      seconds > 0 ? Math.min(target, Number(this.seekableDuration)) : Math.max(target, 0);
    if (this.startedAt !== null) this.startedAt = this.seekPosition;
    component.seeking(this.seekPosition);
    this.notifyPlayHeadPositionUpdate();
  }

  override onSeekStart(event: SeekReport): void {
    this.endOldJump();
    super.onSeekStart(event);
  }

  override onVideoLoad(event: LoadEvent): void {
    this.endOldJump();
    if (this.startPosition) {
      super.onVideoLoad({ ...event, ignoreContinueWatching: true });
      this.awaitsStart = true;
      this.startWhereLeft();
    } else super.onVideoLoad(event);
  }

  override onTimeUpdate(report: PlaybackReport): void {
    this.endOldJump();
    super.onTimeUpdate(report);
    if (this.awaitsStart) this.startWhereLeft();
    else if (!this.isAd()) {
      if (!this.currentPlayerComponent()?._root) this.startPosition = this.contentPosition;
      else if (this.startedAt !== null) this.startPosition = null;
      this.startedAt = null;
    }
  }

  override onPlaybackChange(): void {
    this.endOldJump();
    super.onPlaybackChange();
  }

  /** Ends a jump when the film or advert changes in which it was made. */
  private endOldJump(): void {
    const source = this.getEntry()?.content?.src;
    const isAd = this.isAd();
    if (source !== this.source || isAd !== this.wasAd) this.seekPosition = null;
    // An advert may load before it reports its begin, and then has jumped in the film's place.
    if (isAd) this.startPosition ??= this.startedAt;
    this.source = source;
    this.wasAd = isAd;
  }

  /** Waits while an advert plays before the film. */
  private startWhereLeft(): void {
    if (this.isAd() || !this.hasSeekableDuration()) return;
    const position = this.startPosition;
    const end = Number(this.seekableDuration);
    // A service that stores whole seconds has rounded the end down.
    const isAtEnd = !this._isLive && (Number(position) >= end || position === Math.floor(end));
    this.awaitsStart = false;
    this.startedAt = isAtEnd ? 0 : position;
    // A film that was left at its very end would close again at once, so it starts from the beginning. An advert may
    // load before it reports its begin, and is shorter, too: the position then waits for the film's load.
    if (isAtEnd) return;
    this.startPosition = null;
    if (position !== null) this.seekTo(position);
  }
}

const warnOfSeek = () => playerLogger.warning("seekTo: Can not seek, video is not seekable");
