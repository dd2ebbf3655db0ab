import { isRecord } from "@sunvale/config/values/isRecord";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues } from "@sunvale/foundation/pipes/playbackValues";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { mergeData } from "@sunvale/foundation/values/records";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import { playerManager } from "../player/core/playerManager";
import { beforeSignOut } from "../plugin-utils/signOutPort";
import { ownerAfter, type ViewerName } from "../shared/sync/listOwner";
import { Manager } from "./Manager";
import { type ContinueWatchingConfig, initializeConfig } from "./manifest";
import {
  DEFAULT_UPDATE_FREQUENCY,
  dateAfter,
  logger,
  PLUGIN_IDENTIFIER,
  positionDateOf,
  RemoteEventType,
  type RemoteEventTypeName,
  resumeOf,
  SEEK_LIMIT,
  sendDebugTrackingLog,
  validateUpdateFrequency,
} from "./records";
import { createRecord, findPosition } from "./resume";
import { removeExtraProgressData } from "./storage";
import { whenIdle } from "./unsentEvents";

export const PLAYER_LISTENER_EVENTS = {
  PAUSE: "pause",
  PLAY: "play",
  LOAD: "load",
  TIME_UPDATE: "timeupdate",
  ENDED: "ended",
  WATCHED: "watched",
  CLOSE: "close",
  DID_CLOSE: "player_did_close",
  SOURCE_CHANGED: "source_changed",
  CUSTOM_CHROMECAST_RECEIVER: "custom_chromecast_receiver",
} as const;

const { PAUSE, PLAY, LOAD, TIME_UPDATE, ENDED, WATCHED, CLOSE, DID_CLOSE } = PLAYER_LISTENER_EVENTS;
const { SOURCE_CHANGED, CUSTOM_CHROMECAST_RECEIVER } = PLAYER_LISTENER_EVENTS;

type Label = typeof TIME_UPDATE | typeof PLAY | typeof PAUSE | typeof CLOSE;

const TYPES: Record<Label, RemoteEventTypeName> = {
  [TIME_UPDATE]: RemoteEventType.Progress,
  [PLAY]: RemoteEventType.Started,
  [PAUSE]: RemoteEventType.Paused,
  [CLOSE]: RemoteEventType.Stopped,
};

/**
 * The trackers that are subscribed to the player, by film. A film that never started leaves its tracker here until
 * it is opened again.
 */
const bound = new Map<FeedEntry["id"], TrackedItem>();

/** Tracks one playback of a film and stores the viewer's position. Times are in seconds. */
export class TrackedItem {
  private readonly config: ContinueWatchingConfig;
  private readonly updateFrequency: number;
  private readonly completionThreshold: number;
  private readonly minimumDuration: number;
  /** The viewer whose position this is. On phones, a film plays on while others sign in. */
  private owner: ViewerName;
  /** True for a film that a guest has opened, until it may replace the position of whoever signs in. */
  private isGuests: boolean;
  private resumeTime: number;
  /** The date on which the viewer had reached the position where the film starts. */
  private readonly reachedAt: number;
  private progress: number;
  private readonly hearbeatSessionStartAt: number;
  /** The sum of all jumps during this playback. */
  private seekTime = 0;
  private isCompleted = false;
  private isStarted = false;
  /**
   * The date on which the film was paused. Until it goes on, its records keep that date, or they would replace the
   * position that the viewer reaches on another device meanwhile.
   */
  private pausedAt: number | undefined;
  private isLive: boolean | undefined;
  private duration: number | undefined;
  private currentTime: number | undefined;
  /**
   * The position from which the viewer may have watched on elsewhere: where the film starts while the service's list is
   * missing, or where it stood when they left the app.
   */
  private unsureFrom: number | undefined;
  private stopHeartbeatOnPause = () => {};
  private unsubscribe = () => {};
  private CWAdditionalData: Record<string, unknown> | undefined;

  /** `isCaughtUp` is false if the viewer may have reached a newer position on another device. */
  constructor(
    private item: FeedEntry,
    configuration?: unknown,
    isCaughtUp = true,
  ) {
    this.config = initializeConfig(configuration);
    this.updateFrequency = validateUpdateFrequency(memberOf(configuration, "update_frequency"));
    this.completionThreshold =
      toNumber(item.extensions?.auto_resume_completion_threshold) ||
      toNumber(memberOf(configuration, "auto_resume_completion_threshold")) ||
      0;
    this.minimumDuration = toNumber(this.config.minimum_auto_resume_content_duration) ?? 0;
    const stored = Manager.getInstance().getItem(item);
    const start = findPosition(item, stored);
    const { resumeTime, progress } = resumeOf(start);
    this.resumeTime = toNumber(resumeTime) ?? 0;
    this.progress = toNumber(progress) ?? 0;
    this.reachedAt = positionDateOf(start);
    this.hearbeatSessionStartAt = this.resumeTime;
    this.unsureFrom = isCaughtUp ? undefined : this.resumeTime;
    // A guest's film starts where the last viewer left it.
    this.owner = stored && this.resumeTime > 0 ? Manager.getInstance().owner : undefined;
    this.isGuests = Manager.getInstance().viewer.name === null;
    this.followViewer();
  }

  getPlayerItemPayload(): FeedEntry {
    return Manager.getInstance().getDecoratedItem(this.item);
  }

  track(): void {
    bound.get(this.item.id)?.removeListeners();
    bound.set(this.item.id, this);
    const subscriptions = [
      Manager.getInstance().changedElsewhere.subscribe(this.followViewer),
      Manager.getInstance().changedElsewhere.subscribe(this.catchUp),
      beforeSignOut(this.report),
    ];
    this.unsubscribe = () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
    playerManager
      .on(LOAD, this.setDuration)
      .on(TIME_UPDATE, this.reportProgress)
      .on(PAUSE, this.pause)
      .on(PLAY, this.play)
      .on(ENDED, this.complete)
      .on(WATCHED, this.watched)
      .on(DID_CLOSE, this.closed)
      .on(SOURCE_CHANGED, this.sourceChanged)
      .on(CUSTOM_CHROMECAST_RECEIVER, this.customChromecastReceiverEventHandler);
  }

  removeListeners(): void {
    this.stopHeartbeatOnPause();
    this.unsubscribe();
    if (bound.get(this.item.id) === this) bound.delete(this.item.id);
    playerManager
      .removeHandler(LOAD, this.setDuration)
      .removeHandler(TIME_UPDATE, this.reportProgress)
      .removeHandler(PAUSE, this.pause)
      .removeHandler(PLAY, this.play)
      .removeHandler(ENDED, this.complete)
      .removeHandler(WATCHED, this.watched)
      .removeHandler(DID_CLOSE, this.closed)
      .removeHandler(SOURCE_CHANGED, this.sourceChanged)
      .removeHandler(CUSTOM_CHROMECAST_RECEIVER, this.customChromecastReceiverEventHandler);
  }

  // Events of the player

  private readonly setDuration = (event?: unknown): void => {
    const told =
      playerManager.getInstanceController()?.getContentDuration() ??
      toNumber(memberOf(memberOf(event, "nativeEvent"), "duration"));
    if (told && told > 0) this.duration = told;
    if (this.isStarted) return;
    this.isLive = playerManager.getInstanceController()?.isLive();
    this.updateTrackingInfo(PLAY);
    this.isStarted = true;
  };

  private readonly reportProgress = (update: {
    currentTime?: unknown;
    duration?: unknown;
    item?: FeedEntry | null;
  }): void => {
    const player = playerManager.getInstanceController();
    // The times of an advert are not the film's.
    if (player?.isAd()) return;
    const position = toNumber(update.currentTime);
    const duration = toNumber(update.duration);
    if (!duration || position === undefined || position < 1 || !this.isOwn(update.item)) return;
    // The film still has to jump to where the viewer left it.
    if (player?.awaitsStart && position < Number(player.startPosition)) return;
    const isSeek = this.isSeeking(position);
    if (this.pausedAt && !isSeek) return;
    if (this.pausedAt) this.pausedAt = this.dateNow();

    if (duration > 0) this.duration = duration;
    this.isLive = player?.isLive();
    this.progress = position / (this.duration ?? duration);
    const isAtEnd = this.isVideoFinished(position);
    if (!isAtEnd) this.isCompleted = false;
    if (isSeek) this.seekTime += position - (this.currentTime ?? 0);
    const isFirst = this.currentTime === undefined;
    this.currentTime = position;
    if (isFirst) this.catchUp();
    if (!isSeek && this.shouldTrack(position)) {
      const isDue = this.isUpdateFrequencyReached(position);
      if (isAtEnd || isDue) this.resumeTime = position;
      if (isAtEnd) this.complete();
      else if (isDue) {
        this.updateTrackingInfo(TIME_UPDATE);
        Manager.getInstance().keepTokenValid();
      }
    }
  };

  private readonly pause = (): void => {
    // The event may still come from the previous film.
    if (this.pausedAt || this.currentTime === undefined) return;
    this.pausedAt = this.dateNow();
    // If the film pauses because the viewer has left the app, the service is told now: the app may be closed next.
    const isInFront = getHost().appState.current === "active";
    if (this.shouldTrack(this.currentTime)) this.keepPosition(isInFront ? TIME_UPDATE : PAUSE);
    if (isInFront) this.startHeartbeatOnPause();
  };

  private readonly play = (): void => {
    this.stopHeartbeatOnPause();
    this.pausedAt = undefined;
  };

  /** Removes a finished film from the list. Later events do not add it again. */
  readonly complete = (): void => {
    this.stopHeartbeatOnPause();
    if (this.isCompleted || this.currentTime === undefined) return;
    const record = this.preparePayloadForSync();
    this.isCompleted = true;
    this.isStarted = false;
    if (this.isLive) {
      logger.debug(
        `Completed Video is live, not tracking info ${this.item.id}: ${this.item.title}`,
      );
      return;
    }
    sendDebugTrackingLog("complete: video completed for", record);
    // Somebody who has only come back for the film's last seconds has watched it, too.
    const watched = Math.abs(this.currentTime - this.hearbeatSessionStartAt);
    const isWatched = watched >= DEFAULT_UPDATE_FREQUENCY || this.isNews(this.currentTime);
    if (this.isOfViewer() && isWatched) void Manager.getInstance().removeItem(record);
  };

  /** The film that the viewer has left for this one may have been closed before. */
  private readonly watched = ({ item }: { item: FeedEntry }): void => {
    const record = Manager.getInstance().getItem(item);
    if (item.id === this.item.id) this.complete();
    else if (record && this.isOfViewer()) void Manager.getInstance().removeItem(record);
  };

  private readonly closed = (event?: { item?: FeedEntry }): void => {
    if (this.isOwn(event?.item)) this.close();
  };

  close(): void {
    this.stopHeartbeatOnPause();
    if (this.shouldTrack(this.currentTime)) this.keepPosition(CLOSE);
    removeExtraProgressData().catch((error: unknown) =>
      logger.debug({ message: "The session's progress data stay", data: { error } }),
    );
    this.removeListeners();
    this.isStarted = false;
    this.CWAdditionalData = undefined;
  }

  private readonly sourceChanged = (event?: { item?: FeedEntry }): void => {
    if (event?.item?.id !== this.item.id) this.close();
  };

  private readonly customChromecastReceiverEventHandler = (event: unknown): void => {
    const { type, disableCW, newEntry, ...rest } = isRecord(event) ? event : {};
    const additional = rest[PLUGIN_IDENTIFIER];
    const takeData = () => {
      this.CWAdditionalData = isRecord(additional) ? additional : undefined;
    };
    if (type === "disconnected_chromecast_device") {
      this.updateTrackingInfo(CLOSE);
      this.CWAdditionalData = undefined;
      if (disableCW) this.removeListeners();
      else this.updateTrackingInfo(PLAY);
    } else if (type === "unlock_current_content") {
      takeData();
      if (disableCW || this.isStarted) this.updateTrackingInfo(CLOSE);
    } else if (type === "start_casting") {
      takeData();
      if (isRecord(newEntry)) this.item = newEntry;
      if (this.isStarted) this.updateTrackingInfo(PLAY);
    }
  };

  // Conditions for storing a position

  /** Whether an event is about this film: the player may still send events of another one. */
  private isOwn(item: FeedEntry | null | undefined): boolean {
    return item?.id === undefined || item.id === this.item.id;
  }

  private isSeeking(position: number): boolean {
    return this.currentTime !== undefined && Math.abs(position - this.currentTime) > SEEK_LIMIT;
  }

  private isUpdateFrequencyReached(position: number): boolean {
    return Math.abs(position - this.resumeTime) >= this.updateFrequency;
  }

  private isVideoFinished(position: number): boolean {
    return position >= (this.duration ?? 0) - this.completionThreshold;
  }

  private shouldTrack(position = 0): boolean {
    const { duration = 0, minimumDuration, isCompleted } = this;
    const isLongEnough = duration > minimumDuration && position > minimumDuration;
    return !isCompleted && isLongEnough && this.isNews(position);
  }

  /**
   * A film that was only opened here, or plays by itself since the viewer has come back to the app, must not replace a
   * newer position from elsewhere, nor remove it.
   */
  private isNews(position: number): boolean {
    const { unsureFrom } = this;
    return unsureFrom === undefined || Math.abs(position - unsureFrom) >= DEFAULT_UPDATE_FREQUENCY;
  }

  /** The first viewer who signs in during a guest's film keeps its position. */
  private readonly followViewer = (): void => {
    this.owner = ownerAfter(this.owner, Manager.getInstance().viewer.name);
  };

  /** Until the viewer has watched on here, the film jumps to the place where they have left it elsewhere. */
  private readonly catchUp = (): void => {
    const { currentTime, unsureFrom } = this;
    if (currentTime === undefined || unsureFrom === undefined || this.isNews(currentTime)) return;
    const place = toNumber(Manager.getInstance().getItem(this.item)?.extensions?.resumeTime);
    if (!place || !this.isOfViewer()) return;
    if (Math.abs(place - unsureFrom) > SEEK_LIMIT) playerManager.seeking(place);
  };

  private isOfViewer(): boolean {
    const { name } = Manager.getInstance().viewer;
    return name !== null && name === this.owner;
  }

  // Storing the position

  private keepPosition(label: Label): Promise<unknown> {
    this.resumeTime = this.progress * (this.duration ?? 0);
    return this.updateTrackingInfo(label);
  }

  /** Tells the service the position before the viewer signs out. */
  private readonly report = async (): Promise<void> => {
    if (this.shouldTrack(this.currentTime)) await this.keepPosition(PAUSE);
    await whenIdle();
  };

  /**
   * Repeats the position until the viewer leaves the app. After that, it would replace the position that they reach
   * on another device.
   */
  private startHeartbeatOnPause(): void {
    const { send_heartbeat_on_pause, pause_event_heartbeat_interval } = this.config;
    if (!this.shouldTrack(this.currentTime)) return;
    const repeat = () => this.updateTrackingInfo(PAUSE);
    const seconds = validateUpdateFrequency(pause_event_heartbeat_interval);
    const timer = send_heartbeat_on_pause ? setInterval(repeat, seconds * 1000) : undefined;
    const unsubscribe = getHost().appState.subscribe(() => {
      this.stopHeartbeatOnPause();
      this.keepPosition(PAUSE);
    });
    this.stopHeartbeatOnPause = () => {
      clearInterval(timer);
      unsubscribe();
    };
  }

  /**
   * A guest's film replaces the position of whoever signs in during it only once it has passed it. Before the service's
   * list has arrived, that is unknown: the film is stored as one that was only started, so the service's position counts.
   */
  async updateTrackingInfo(reported: Label): Promise<void> {
    if (!this.isOfViewer()) return;
    const manager = Manager.getInstance();
    const place = toNumber(manager.getItem(this.item)?.extensions?.resumeTime) ?? 0;
    if (this.isGuests && this.resumeTime < place) return;
    if (manager.viewer.isInStep) this.isGuests = false;
    const label = this.isGuests ? PLAY : reported;
    const record = this.preparePayloadForSync(TYPES[label]);
    const { id, title } = this.item;
    if (this.isLive) {
      logger.debug({
        message: `updateTrackingInfo: Video is live, not tracking info ${id}: ${title}`,
        data: { currentTime: this.currentTime, duration: this.duration, event: label },
      });
      return;
    }
    sendDebugTrackingLog(`updateTrackingInfo: event: ${label}`, record);
    const isAway = label === PAUSE && getHost().appState.current !== "active";
    const isNewest = label !== PLAY || this.unsureFrom === undefined;
    if (label !== PLAY) this.unsureFrom = isAway ? this.resumeTime : undefined;
    await manager.setItem(record, label, isNewest);
  }

  private readonly dateNow = () => dateAfter(Manager.getInstance().state[0]);

  /** The record to store. On televisions it contains only the entry's id, title and position. */
  preparePayloadForSync(type: RemoteEventTypeName = RemoteEventType.Stopped): FeedEntry {
    const record = createRecord(this.item, {
      resumeTime: this.resumeTime,
      progress: this.progress,
      hearbeatSessionStartAt: this.hearbeatSessionStartAt + this.seekTime,
      type,
      reachedAt: this.reachedAt,
      date: this.pausedAt ?? this.dateNow(),
      ofReceiver: this.CWAdditionalData,
    });
    return isTV() ? record : mergeData(withoutPlaybackValues(this.item), record);
  }
}
