import { isRecord } from "@sunvale/config/values/isRecord";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues } from "@sunvale/foundation/pipes/playbackValues";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { mergeData } from "@sunvale/foundation/values/records";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import { listenToPlayer } from "../player/core/controller/listenToPlayer";
import { playerManager } from "../player/core/playerManager";
import { beforeSignOut } from "../plugin-utils/signOutPort";
import { ownerAfter, type ViewerName } from "../shared/sync/listOwner";
import { Manager } from "./Manager";
import {
  DEFAULT_UPDATE_FREQUENCY,
  dateAfter,
  getCurrentDate,
  logger,
  PLUGIN_IDENTIFIER,
  positionDateOf,
  RemoteEventType,
  type RemoteEventTypeName,
  resumeOf,
  SEEK_LIMIT,
  sendDebugTrackingLog,
} from "./records";
import { createRecord, findPosition } from "./resume";
import { removeExtraProgressData } from "./storage";
import { type TrackingRules, trackingRules } from "./trackingRules";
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

/** Milliseconds after which a viewer who has paused a film may have watched on elsewhere. */
const LONG_PAUSE = 10_000;

/**
 * The trackers that are subscribed to the player, by film. A film that never started leaves its tracker here until
 * it is opened again.
 */
const bound = new Map<FeedEntry["id"], TrackedItem>();

/** Tracks one playback of a film and stores the viewer's position. Times are in seconds. */
export class TrackedItem {
  private readonly rules: TrackingRules;
  /** The viewer whose position this is. On phones, a film plays on while others sign in. */
  private owner: ViewerName;
  /** True for a film that a guest has opened, until it may replace the position of whoever signs in. */
  private isGuests: boolean;
  /** The position that was stored last. */
  private resumeTime: number;
  /** The watched part of the film, from 0 to 1. */
  private progress: number;
  /**
   * The date on which the viewer reached the position; 0 if it is unknown. While the film is paused, it stays that of the
   * pause: a later one would replace the position that they reach on another device meanwhile.
   */
  private reachedAt: number;
  /** The position at which this playback started, moved by each jump. */
  private hearbeatSessionStartAt: number;
  /** The date on which the film was opened, or played last. */
  private playedAt = getCurrentDate();
  private isCompleted = false;
  private isStarted = false;
  private isPaused = false;
  private isLive: boolean | undefined;
  private duration: number | undefined;
  private currentTime: number | undefined;
  /** The position to which the film has jumped by itself. The service may know a newer one still. */
  private jumpedTo = Number.POSITIVE_INFINITY;
  private stopHeartbeatOnPause = () => {};
  private unsubscribe = () => {};
  private CWAdditionalData: Record<string, unknown> | undefined;

  constructor(
    private item: FeedEntry,
    configuration?: unknown,
    /** False while the viewer may have reached a newer position on another device. */
    private isCaughtUp = true,
  ) {
    this.rules = trackingRules(item, configuration);
    const stored = Manager.getInstance().getItem(item);
    const start = findPosition(item, stored);
    const { resumeTime, progress } = resumeOf(start);
    this.resumeTime = toNumber(resumeTime) ?? 0;
    this.progress = toNumber(progress) ?? 0;
    this.reachedAt = positionDateOf(start);
    this.hearbeatSessionStartAt = this.resumeTime;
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
      listenToPlayer({
        [LOAD]: this.setDuration,
        [TIME_UPDATE]: this.reportProgress,
        [PAUSE]: this.pause,
        [PLAY]: this.play,
        [ENDED]: this.complete,
        [WATCHED]: this.watched,
        [DID_CLOSE]: this.closed,
        [SOURCE_CHANGED]: this.sourceChanged,
        [CUSTOM_CHROMECAST_RECEIVER]: this.customChromecastReceiverEventHandler,
      }),
      Manager.getInstance().changedElsewhere.subscribe(this.followViewer),
      beforeSignOut(this.report),
    ];
    this.unsubscribe = () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  removeListeners(): void {
    this.stopHeartbeatOnPause();
    this.unsubscribe();
    if (bound.get(this.item.id) === this) bound.delete(this.item.id);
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
    const jump = position - (this.currentTime ?? position);
    const isSeek = Math.abs(jump) > SEEK_LIMIT;
    if (this.isPaused && !isSeek) return;

    if (duration > 0) this.duration = duration;
    this.isLive = player?.isLive();
    this.progress = position / (this.duration ?? duration);
    this.currentTime = position;
    if (this.isPaused && this.isAfterLongPause()) {
      // The viewer has jumped, which is not yet watching: the new position is newer only than the one that they left.
      this.reachedAt = (this.reachedAt || this.playedAt) + 1;
    } else {
      this.playedAt = getCurrentDate();
      if (this.isNews(position)) {
        this.reachedAt = dateAfter(Manager.getInstance().state[0]);
        this.jumpedTo = Number.POSITIVE_INFINITY;
      } else this.catchUp();
    }
    const isAtEnd = position >= (this.duration ?? 0) - this.rules.completionThreshold;
    if (!isAtEnd) this.isCompleted = false;
    if (isSeek) this.hearbeatSessionStartAt += jump;
    else if (this.shouldTrack()) {
      Manager.getInstance().keepTokenValid();
      const isDue = Math.abs(position - this.resumeTime) >= this.rules.updateFrequency;
      if (isAtEnd) this.complete();
      else if (isDue) this.updateTrackingInfo(TIME_UPDATE);
    }
  };

  private readonly pause = (): void => {
    // The event may still come from the previous film.
    if (this.isPaused || this.currentTime === undefined) return;
    this.isPaused = true;
    // The service is told now: the viewer may go on with another device at once, or close the app.
    if (this.shouldTrack()) this.updateTrackingInfo(PAUSE);
    if (getHost().appState.current === "active") this.startHeartbeatOnPause();
  };

  private readonly play = (): void => {
    this.stopHeartbeatOnPause();
    // After an advert, or a wait for the network, the viewer is still here.
    const hasRested = this.isPaused || this.currentTime === undefined;
    if (hasRested && this.isAfterLongPause()) {
      // A jump during the pause is not yet watching: its position is stored with the date of the pause.
      if (this.shouldTrack()) this.updateTrackingInfo(PAUSE);
      this.isCaughtUp = false;
      this.resumeTime = this.currentTime ?? this.resumeTime;
    }
    this.playedAt = getCurrentDate();
    this.isPaused = false;
    if (this.isCaughtUp) return;
    void Manager.getInstance()
      .catchUp(this.item)
      .then((isKnown) => {
        // A film that has left the list was watched to its end elsewhere. A guest's one has not been there yet.
        const hasLeft = !this.isGuests && !Manager.getInstance().getItem(this.item);
        this.isCaughtUp ||= isKnown && !hasLeft && !this.findNewer();
      });
  };

  /** Removes a finished film from the list. Later events do not add it again. */
  readonly complete = (): void => {
    this.stopHeartbeatOnPause();
    const { currentTime } = this;
    if (this.isCompleted || currentTime === undefined) return;
    // Somebody who has only come back for the film's last seconds has watched it, too.
    const watched = Math.abs(currentTime - this.hearbeatSessionStartAt);
    const isWatched = watched >= DEFAULT_UPDATE_FREQUENCY || this.isNews(currentTime);
    this.resumeTime = currentTime;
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
    if (this.shouldTrack()) this.updateTrackingInfo(CLOSE);
    if (this.isAfterLongPause()) Manager.getInstance().renew();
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

  /** Whether the viewer may have watched the film on elsewhere since it played here. */
  private isAfterLongPause(): boolean {
    return getCurrentDate() - this.playedAt >= LONG_PAUSE;
  }

  private shouldTrack(): boolean {
    const { duration = 0, currentTime = 0, rules, isCompleted } = this;
    const isLongEnough = Math.min(duration, currentTime) > rules.minimumDuration;
    return !isCompleted && isLongEnough && this.isNews(currentTime);
  }

  /**
   * A film that was only opened here, or plays by itself since the viewer has come back to the app, must not replace a
   * newer position from elsewhere, nor remove it.
   */
  private isNews(position: number): boolean {
    const isWatched = (start: number) => Math.abs(position - start) >= DEFAULT_UPDATE_FREQUENCY;
    return this.isCaughtUp || [this.resumeTime, this.jumpedTo].every(isWatched);
  }

  /** The first viewer who signs in during a guest's film keeps its position. */
  private readonly followViewer = (): void => {
    this.owner = ownerAfter(this.owner, Manager.getInstance().viewer.name);
  };

  /** Jumps to where the viewer has left the film elsewhere, once that is known. */
  private catchUp(): void {
    const newer = this.findNewer();
    if (!newer) return;
    // The film may report its old position until it has jumped, which is not yet watching.
    this.resumeTime = this.currentTime ?? this.resumeTime;
    this.reachedAt = positionDateOf(newer);
    this.jumpedTo = Number(newer.extensions?.resumeTime);
    playerManager.seeking(this.jumpedTo);
  }

  /** The film's record in the list, if the viewer has reached its position later than the one here. */
  private findNewer(): FeedEntry | undefined {
    const listed = Manager.getInstance().getItem(this.item);
    const place = toNumber(listed?.extensions?.resumeTime);
    if (!listed || !place || !this.isNews(place) || !this.isOfViewer()) return;
    return positionDateOf(listed) > this.reachedAt ? listed : undefined;
  }

  private isOfViewer(): boolean {
    const { name } = Manager.getInstance().viewer;
    return name !== null && name === this.owner;
  }

  // Storing the position

  /** Tells the service the position before the viewer signs out. */
  private readonly report = async (): Promise<void> => {
    if (this.shouldTrack()) await this.updateTrackingInfo(PAUSE);
    await whenIdle();
  };

  /** Repeats the position until the viewer leaves the app, and tells it once more then. */
  private startHeartbeatOnPause(): void {
    if (!this.shouldTrack()) return;
    const { pauseInterval } = this.rules;
    const repeat = () => this.updateTrackingInfo(PAUSE);
    const timer = pauseInterval && setInterval(repeat, pauseInterval * 1000);
    const unsubscribe = getHost().appState.subscribe(() => {
      this.stopHeartbeatOnPause();
      repeat();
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
    if (reported !== PLAY) this.resumeTime = this.currentTime ?? this.resumeTime;
    if (!this.isOfViewer()) return;
    const manager = Manager.getInstance();
    const listed = manager.getItem(this.item);
    if (this.isGuests && this.resumeTime < Number(listed?.extensions?.resumeTime)) return;
    if (manager.viewer.isInStep) this.isGuests = false;
    if (this.isGuests) this.reachedAt = listed ? positionDateOf(listed) : 0;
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
    const isNewest = label !== PLAY || this.isCaughtUp;
    if (label !== PLAY) this.isCaughtUp = !isAway;
    await manager.setItem(record, label, isNewest);
  }

  /** The record to store. On televisions it contains only the entry's id, title and position. */
  preparePayloadForSync(type: RemoteEventTypeName = RemoteEventType.Stopped): FeedEntry {
    const isStart = type === RemoteEventType.Started;
    const record = createRecord(this.item, {
      resumeTime: this.resumeTime,
      progress: this.progress,
      hearbeatSessionStartAt: this.hearbeatSessionStartAt,
      type,
      reachedAt: this.reachedAt,
      date: (!isStart && this.reachedAt) || dateAfter(Manager.getInstance().state[0]),
      ofReceiver: this.CWAdditionalData,
    });
    return isTV() ? record : mergeData(withoutPlaybackValues(this.item), record);
  }
}
