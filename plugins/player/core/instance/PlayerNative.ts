import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { AppStateName } from "@sunvale/host/contract";
import type { PlaybackReport, SeekReport } from "@sunvale/host/player/contract";
import type { RefObject } from "react";
import type { LanguageTrack, LoadEvent, PlaybackListener, PlayerState } from "../model";
import { Player, playerLogger } from "./Player";

/** What the component that draws a film does for its controller. */
export interface DrivenPlayer {
  readonly props: {
    readonly entry?: FeedEntry | null;
    readonly pluginConfiguration?: Record<string, unknown>;
  };
  /** The view that plays; nothing while there is none. */
  _root?: unknown;
  getState(): PlayerState;
  seeking(time: number, tolerance?: number): void;
  play(): void;
  pause(): void;
  setLanguage(track: LanguageTrack | null): void;
  appStateChange(next: AppStateName, previous: AppStateName): void;
  closeNativePlayer?(): void;
}

interface PlayerNativeOptions {
  player: RefObject<DrivenPlayer | null>;
  /** The plugin's properties. */
  listener: PlaybackListener & { entry?: FeedEntry | null };
}

/** Drives the component behind the reference, and starts its film where the viewer left it. */
export class PlayerNative extends Player {
  readonly playerComponent: RefObject<DrivenPlayer | null>;
  /** A film with a start position has loaded, but could not be sought in yet. */
  private awaitsStart = false;
  /** What the times of the latest event belong to: a film, or an advert in it. */
  private source: string | undefined;
  private wasAd = false;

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
    return this.currentPlayerComponent()?.getState() ?? {};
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
    this.currentPlayerComponent()?.play();
  }

  override pause(): void {
    this.currentPlayerComponent()?.pause();
  }

  override togglePlayPause(): void {
    if (this.isPaused()) this.play();
    else this.pause();
  }

  override closeNativePlayer(): void {
    this.currentPlayerComponent()?.closeNativePlayer?.();
  }

  override setLanguage(track: LanguageTrack | null): void {
    this.currentPlayerComponent()?.setLanguage(track);
  }

  override appStateChange(next: AppStateName, previous: AppStateName): void {
    this.currentPlayerComponent()?.appStateChange(next, previous);
  }

  override seekTo(position: number): void {
    if (this.seekableDuration) {
      const target = Math.max(0, Math.min(position, this.seekableDuration));
      this.currentPlayerComponent()?.seeking(target);
    } else warnOfSeek();
  }

  override forward(seconds: number): void {
    // Live positions count back from the edge.
    this.moveBy(this._isLive ? -seconds : seconds);
  }

  override rewind(seconds: number): void {
    this.moveBy(this._isLive ? seconds : -seconds);
  }

  /** Goes on from a jump under way, so that quick presses add up. */
  private moveBy(seconds: number): void {
    const component = this.currentPlayerComponent();
    if (!component || this.contentPosition === null) return;
    this.endOldJump();
    const target = (this.seekPosition ?? this.contentPosition) + seconds;
    if (seconds > 0 && !this.seekableDuration) {
      warnOfSeek();
      return;
    }
    this.seekPosition =
      seconds > 0 ? Math.min(target, Number(this.seekableDuration)) : Math.max(target, 0);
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
    else if (!this.currentPlayerComponent()?._root && !this.isAd()) {
      this.startPosition = this.contentPosition;
    }
  }

  override onAdChange(): void {
    this.endOldJump();
    super.onAdChange();
  }

  /** A jump ends with the film or the advert that it was made in, and when an advert cuts it off. */
  private endOldJump(): void {
    const source = this.getEntry()?.content?.src;
    const isAd = this.isAd();
    if (source !== this.source || isAd !== this.wasAd) this.seekPosition = null;
    this.source = source;
    this.wasAd = isAd;
  }

  /** An advert may come first: the position waits for the film itself. */
  private startWhereLeft(): void {
    if (this.isAd() || !this.hasSeekableDuration()) return;
    const position = this.startPosition;
    this.awaitsStart = false;
    this.startPosition = null;
    // Whoever left a film at its very end would only see it close again.
    const isOver = !this._isLive && Number(position) >= Number(this.seekableDuration);
    if (position !== null && !isOver) this.seekTo(position);
  }
}

const warnOfSeek = () => playerLogger.warning("seekTo: Can not seek, video is not seekable");
