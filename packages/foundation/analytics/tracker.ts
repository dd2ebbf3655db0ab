import type { FeedEntry } from "../pipes/model";
import { postAnalyticEvent } from "./bridge";
import { AD_EVENT, EVENT_TYPES, PLAYER_DISPLAY_STATES, type PlayerEventKind } from "./events";
import { isLive } from "./live";
import { extensionsEvents } from "./properties";

type Entry = FeedEntry | null | undefined;
type EventRecord = Record<string, unknown>;

/** The state of a player, which is sent with its events; times are in seconds. */
export interface TrackedPlayerState {
  fullscreen?: boolean;
  inline?: boolean;
  docked?: boolean;
  isModal?: boolean;
  isAd?: boolean;
  duration?: number;
  currentTime?: number;
}

const DISPLAY_STATES = [
  ["fullscreen", PLAYER_DISPLAY_STATES.fullScreen],
  ["inline", PLAYER_DISPLAY_STATES.inline],
  ["docked", PLAYER_DISPLAY_STATES.docked],
  ["isModal", PLAYER_DISPLAY_STATES.isModal],
] as const;

const isKind = (name: string): name is PlayerEventKind => Object.hasOwn(EVENT_TYPES, name);

/** Turns the events of one player into analytics events with the played entry and its position. */
export class AnalyticsTracker {
  entry: Entry;
  playerState: TrackedPlayerState | null = null;
  eventType: PlayerEventKind | undefined;

  constructor(entry?: Entry) {
    this.entry = entry;
  }

  handleAnalyticEvent(
    name: string,
    event: EventRecord | null = {},
    entry?: Entry,
    playerState: TrackedPlayerState | null = null,
  ): void {
    this.entry = entry;
    this.playerState = playerState;
    postAnalyticEvent(name, this.prepareAnalyticPayload(name, event));
  }

  prepareAnalyticPayload(name: string, event: EventRecord | null): EventRecord {
    this.setEventType(name);
    const { entry } = this;
    const streamType = isLive(entry) ? "live" : "vod";
    const { currentTime: _position, seekTime: _target, ...rest } = event ?? {};
    const payload: EventRecord = {
      ...rest,
      media_id: entry?.id,
      name: entry?.title,
      media_type: entry?.type?.value,
      stream_type: streamType,
      duration: this.getDuration(name, event),
      current_position: this.getCurrentPosition(name, event, streamType),
    };
    const playerState = this.getPlayerState();
    if (playerState) payload.player_state = playerState;
    payload.stream_format = entry?.content?.type;
    const custom = extensionsEvents(entry?.extensions);
    if (custom) payload.analyticsCustomProperties = custom;
    return payload;
  }

  /** An unknown name keeps the kind of the previous event. */
  setEventType(name: string): PlayerEventKind | undefined {
    const kind = Object.keys(EVENT_TYPES)
      .filter(isKind)
      .find((each) => this.checkEventType(name, EVENT_TYPES[each]));
    this.eventType = kind ?? this.eventType;
    return this.eventType;
  }

  checkEventType(name: string, group: Readonly<Record<string, string>>): boolean {
    return Object.values(group).includes(name);
  }

  isAdBreak(name: string): boolean {
    return name === AD_EVENT.ad_break_start || name === AD_EVENT.ad_break_completed;
  }

  private isAdEvent(name: string): boolean {
    return this.eventType === "ad" || this.isAdBreak(name);
  }

  getDuration(name: string, event: EventRecord | null): unknown {
    const ofAd = this.isAdEvent(name) && event?.duration;
    return ofAd || this.playerState?.duration || this.entry?.extensions?.duration;
  }

  getCurrentPosition(name: string, event: EventRecord | null, streamType: "live" | "vod"): unknown {
    if (streamType === "live") return this.getDateTimestamp();
    const isAd = this.isAdEvent(name) || this.playerState?.isAd;
    return isAd && event ? event.currentTime : this.playerState?.currentTime;
  }

  getPlayerState(): string | undefined {
    return DISPLAY_STATES.find(([flag]) => this.playerState?.[flag])?.[1];
  }

  getDateTimestamp(): number {
    return Math.floor(Date.now() / 1000);
  }
}
