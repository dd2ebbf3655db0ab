import { registerPlayerManager } from "@sunvale/foundation/analytics/playerPort";
import { AnalyticsTracker } from "@sunvale/foundation/analytics/tracker";
import { type Emitter, subscriber } from "@sunvale/foundation/events/emitter";
import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import type { DeviceNetworkReport } from "@sunvale/foundation/network/connection";
import {
  subscribeToDeviceNetworkChanges,
  unsubscribeToDeviceNetworkChanges,
} from "@sunvale/foundation/network/deviceNetwork";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { AppStateName, Unsubscribe } from "@sunvale/host/contract";
import { createListeners } from "@sunvale/host/listeners";
import { bindOperations } from "./bindOperations";
import type { PlayerManagerEvent, PlayerManagerEvents } from "./events";
import type { Player } from "./instance/Player";
import type { LanguageTrack, PlayerId, PlayerState, TracksState } from "./model";

const logger = utilsLogger.addSubsystem("PlayerManager");

/** The device that plays a film while it is cast. */
export interface CastingReceiver {
  play(): void;
  pause(): void;
  /** Null when the caller names no length. */
  rewind(seconds: number | null): void;
  forward(seconds: number | null): void;
  seekTo(position: number): void;
  selectTrack?(track: LanguageTrack): void;
  closeNativePlayer(): void;
  getTracksState(): TracksState;
}

interface RegisteredPlayer {
  player: Player;
  /** Whether the player is visible; only players within cells depend on it. */
  isInViewport: boolean;
}

type Bus = Emitter<PlayerManagerEvents>;

/** Keeps the app's players, passes commands to the active one, and carries the playback events. */
export class PlayerManager {
  private static instance: PlayerManager | undefined;

  readonly playersMap = new Map<PlayerId, RegisteredPlayer>();
  readonly manager: Bus = subscriber<PlayerManagerEvents>();
  activePlayerId: PlayerId | null = null;
  /** The newest player, which is not always the active one. */
  playerInstanceController: Player | null = null;
  castingReceiver: CastingReceiver | null = null;
  analyticsTracker: AnalyticsTracker | undefined;
  private networkListener: number | undefined;
  private readonly changes = createListeners<void>();
  private stopFollowing: Unsubscribe | undefined;
  private readonly deprecated = new Set<string>();

  constructor() {
    bindOperations(this);
  }

  static getInstance(): PlayerManager {
    PlayerManager.instance ??= new PlayerManager();
    return PlayerManager.instance;
  }

  // The active player

  getActivePlayer(): Player | null | undefined {
    return this.getPlayerWithId(this.activePlayerId);
  }

  getPlayerWithId(id: PlayerId | null | undefined): Player | null | undefined {
    return id ? this.playersMap.get(id)?.player : null;
  }

  getInstanceController(): Player | null {
    return this.playerInstanceController;
  }

  addPlayer(id: PlayerId, player: Player): void {
    this.playersMap.set(id, { player, isInViewport: false });
  }

  isPlayerRegistered(id: PlayerId): boolean {
    return this.playersMap.has(id);
  }

  isActivePlayer(id: PlayerId): boolean {
    return this.activePlayerId === id;
  }

  isRegistered(): boolean {
    return Boolean(this.activePlayerId);
  }

  registerPlayer({ id, playerController }: { id: PlayerId; playerController: Player }): Bus {
    if (this.isPlayerRegistered(id)) {
      logger.error(`registerPlayer: Player with ${id} has already registered`);
      return this.manager;
    }
    this.addPlayer(id, playerController);
    this.setActivePlayerAndPlayIfNeed(id);
    this.follow(playerController);
    this.registerEvents();
    return this.manager;
  }

  /**
   * Makes the new player active, unless a film plays already: then the new one waits. Players within cells are
   * paused.
   */
  setActivePlayerAndPlayIfNeed(id: PlayerId): void {
    const active = this.getActivePlayer();
    if (active && !active.isCellPlayer()) return;
    if (active) this.pause(this.activePlayerId);
    this.play(id);
  }

  unregisterPlayer(id: PlayerId): Bus {
    this.removePlayerRef(id);
    this.follow(this.getActivePlayer() ?? null);
    if (this.playersMap.size === 0) this.unregisterEvents();
    return this.manager;
  }

  private follow(player: Player | null): void {
    this.playerInstanceController = player;
    this.stopFollowing?.();
    // Players that plugins build without the app's class have no such function.
    this.stopFollowing = player?.subscribe?.(this.changes.send);
    this.changes.send();
  }

  /** Subscribes to changes of the newest player, and of which one that is; returns the function that ends that. */
  subscribe(onChange: () => void): Unsubscribe {
    return this.changes.subscribe(onChange);
  }

  /** If the player was active, the oldest of the others plays on. */
  removePlayerRef(id: PlayerId): void {
    if (!this.isCasting()) this.getPlayerWithId(id)?.closeNativePlayer();
    if (this.isActivePlayer(id)) {
      const next = [...this.playersMap.keys()].find((other) => other !== id);
      if (next) this.play(next, true);
      else this.activePlayerId = null;
    }
    this.playersMap.delete(id);
  }

  // The network state of Samsung TVs

  registerEvents(): void {
    if (this.networkListener !== undefined) return;
    this.networkListener = subscribeToDeviceNetworkChanges(this.onNetworkChange);
  }

  unregisterEvents(): void {
    if (this.networkListener === undefined) return;
    unsubscribeToDeviceNetworkChanges(this.networkListener);
    this.networkListener = undefined;
  }

  onNetworkChange(deviceStatus: DeviceNetworkReport): void {
    const isOnline = deviceStatus.online === true;
    const isPaused = this.playerInstanceController?.isPaused() ?? false;
    if (isOnline !== isPaused) return;
    const message = isOnline
      ? "Resuming playback because connection restored"
      : "Pausing playback because connection lost";
    logger.debug({ message, data: { deviceStatus } });
    if (isOnline) this.play();
    else this.pause();
  }

  // Casting

  isCasting(): boolean {
    return this.castingReceiver !== null;
  }

  registerCastingReceiver(receiver: CastingReceiver): void {
    this.castingReceiver = receiver;
  }

  unregisterCastingReceiver(): void {
    this.castingReceiver = null;
  }

  // Players within cells

  setPlayerInViewport(isInViewport: boolean, id = this.activePlayerId): void {
    const registered = id && this.playersMap.get(id);
    if (registered) registered.isInViewport = isInViewport;
  }

  getIsPlayerInViewport(id = this.activePlayerId): boolean {
    return (id && this.playersMap.get(id)?.isInViewport) || false;
  }

  getIsPlayerOfCellType(id: PlayerId | null | undefined): boolean {
    return this.getPlayerWithId(id)?.isCellPlayer() ?? false;
  }

  getIsActivePlayerOfCellType(): boolean {
    return this.getIsPlayerOfCellType(this.activePlayerId);
  }

  pauseActiveCellPlayer(): void {
    if (this.getIsActivePlayerOfCellType()) this.pause();
  }

  playActiveCellPlayer(): void {
    if (this.getIsActivePlayerOfCellType()) this.play();
  }

  // Events

  on<Name extends PlayerManagerEvent>(
    name: Name,
    handler: (...payload: PlayerManagerEvents[Name]) => void,
  ): Bus {
    return this.manager.on(name, handler);
  }

  removeHandler<Name extends PlayerManagerEvent>(
    name: Name,
    handler: (...payload: PlayerManagerEvents[Name]) => void,
  ): Bus {
    return this.manager.removeHandler(name, handler);
  }

  invokeHandler<Name extends PlayerManagerEvent>(
    name: Name,
    ...payload: PlayerManagerEvents[Name]
  ): void {
    this.manager.invokeHandler(name, ...payload);
  }

  handleAnalyticEvent(
    name: string,
    payload: Record<string, unknown> = {},
    entry?: FeedEntry,
  ): void {
    const state = this.playerInstanceController?.getState();
    this.analyticsTracker ??= new AnalyticsTracker(entry);
    this.analyticsTracker.handleAnalyticEvent(name, payload, entry, state);
  }

  // Commands to the active player, and to the cast device

  closeNativePlayer(): Bus {
    if (!this.isCasting()) this.getActivePlayer()?.closeNativePlayer();
    return this.manager;
  }

  disableBufferAnimation(): boolean | undefined {
    return this.getActivePlayer()?.disableBufferAnimation();
  }

  getTracksState(id: PlayerId | null | undefined): TracksState | false {
    if (this.castingReceiver) return this.castingReceiver.getTracksState();
    const state = this.getState(id);
    if (!state) return false;
    const { audioTracks = [], subtitles = [], subtitlesTrackId, audioTrackId } = state;
    return { audioTracks, subtitles, subtitlesTrackId, audioTrackId };
  }

  // Commands and questions to the active player. The app uses them everywhere, although each logs a warning once.

  /** Returns the player's answer, or null if it is not visible in its cell. */
  play(id = this.activePlayerId, pausesOthers = false): unknown {
    this.deprecate("play");
    if (id) this.activePlayerId = id;
    const isInCell = this.getIsPlayerOfCellType(id);
    if (!isInCell) this.castingReceiver?.play();
    if (pausesOthers) {
      for (const other of this.playersMap.keys()) if (other !== id) this.pause(other);
    }
    if (isInCell && !this.getIsPlayerInViewport(id)) return null;
    return this.getPlayerWithId(id)?.play();
  }

  pause(id?: PlayerId | null): void {
    this.deprecate("pause");
    if (!this.getIsPlayerOfCellType(id)) this.castingReceiver?.pause();
    this.getPlayerWithId(id || this.activePlayerId)?.pause();
  }

  togglePlayPause(): void {
    this.deprecate("togglePlayPause");
    this.getActivePlayer()?.togglePlayPause();
  }

  rewind(seconds: number | null = null): void {
    this.deprecate("rewind");
    this.castingReceiver?.rewind(seconds);
    this.getActivePlayer()?.rewind(seconds);
  }

  forward(seconds: number | null = null): void {
    this.deprecate("forward");
    this.castingReceiver?.forward(seconds);
    this.getActivePlayer()?.forward(seconds);
  }

  seeking(position: number): void {
    this.deprecate("seeking");
    (this.castingReceiver ?? this.getActivePlayer())?.seekTo(position);
  }

  setLanguage(track: LanguageTrack): unknown {
    this.deprecate("setLanguage");
    this.castingReceiver?.selectTrack?.(track);
    return this.getActivePlayer()?.setLanguage(track);
  }

  /** Does nothing, since players get another film through their props. */
  setSource(_entry: FeedEntry): void {
    this.deprecate("setSource");
  }

  getDuration(): number | null | undefined {
    this.deprecate("getDuration");
    return this.getActivePlayer()?.getDuration();
  }

  getCurrentTime(): number | null | undefined {
    this.deprecate("getCurrentTime");
    return this.getActivePlayer()?.getPosition();
  }

  getState(id: PlayerId | null | undefined): PlayerState | null | undefined {
    this.deprecate("getState");
    return this.getPlayerWithId(id)?.getState();
  }

  getPluginConfiguration(): Record<string, unknown> | null | undefined {
    this.deprecate("getPluginConfiguration");
    return this.getActivePlayer()?.getPluginConfiguration();
  }

  appStateChange(next: AppStateName, previous: AppStateName): void {
    this.deprecate("appStateChange");
    this.getActivePlayer()?.appStateChange(next, previous);
  }

  close(): void {
    this.deprecate("close");
    if (this.castingReceiver) this.castingReceiver.closeNativePlayer();
    else this.invokeHandler("close");
  }

  private deprecate(name: string): void {
    if (this.deprecated.has(name)) return;
    this.deprecated.add(name);
    logger.warning({
      message: `${name}is being deprecated. Please use playerInstanceController.${name} instead.`,
      localOnly: true,
    });
  }
}

export const playerManager = PlayerManager.getInstance();
registerPlayerManager(playerManager);
