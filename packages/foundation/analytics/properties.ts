import type { UIComponentRecord } from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { redactText } from "../logging/secrets";
import { entryType } from "../navigation/itemTypes";
import type { NavigationItem } from "../navigation/model";
import type { OrvoPipesData } from "../pipes/model";
import {
  ANALYTICS_COMPONENT_EVENTS as COMPONENT,
  DOWNLOADS_EVENTS,
  ANALYTICS_ENTRY_EVENTS as ENTRY,
  LEGACY_EVENTS,
} from "./events";

type Properties = Record<string, unknown>;

/** Analytics services do not accept empty values. */
export const replaceAnalyticsPropsNils = (properties: object): Properties =>
  Object.fromEntries(
    Object.entries(properties).map(([key, value]) => [key, isEmptyOrNil(value) ? "N/A" : value]),
  );

/** An item of a feed or a menu that the viewer has chosen. */
export type ReportedItem = NavigationItem & { position?: unknown };

export const eventForEntry = (
  entry: ReportedItem | null | undefined,
  itemNumber: number | null = null,
): Properties =>
  replaceAnalyticsPropsNils({
    [ENTRY.ITEM_TYPE]: (entry && entryType(entry)) ?? entry?.type,
    [ENTRY.ITEM_TITLE]: entry?.title,
    [ENTRY.ITEM_ID]: entry?.id,
    [ENTRY.ITEM_INDEX]: itemNumber || entry?.position,
  });

export const eventForComponent = (
  component: UIComponentRecord | null | undefined,
  headerTitle: unknown,
  orvoPipesData: Pick<OrvoPipesData, "data"> | null = null,
): Properties => {
  const source = component?.data?.source || orvoPipesData?.data?.url;
  return replaceAnalyticsPropsNils({
    [COMPONENT.COMPONENT_ID]: component?.id,
    [COMPONENT.COMPONENT_TYPE]: component?.component_type,
    [COMPONENT.CELL_STYLE]:
      component?.styles?.cell_plugin_configuration_id || LEGACY_EVENTS.ITEM_NOT_AVAILABLE,
    [COMPONENT.HEADER_TITLE]: headerTitle,
    [COMPONENT.COMPONENT_SOURCE]: typeof source === "string" ? redactText(source) : source,
  });
};

/** The properties that the feed itself adds to an entry's events, as text. */
export function extensionsEvents(extensions: Properties | null | undefined): string | null {
  const custom = extensions?.analyticsCustomProperties;
  return isEmptyOrNil(custom) ? null : JSON.stringify(custom);
}

const PLAY_EVENTS: Record<string, string> = {
  program: LEGACY_EVENTS.PROGRAM_ITEM_PLAY_WAS_TRIGGERED,
  channel: LEGACY_EVENTS.CHANNEL_ITEM_PLAY_WAS_TRIGGERED,
};

export const playEventForType = (entry: NavigationItem): string =>
  ownMember(PLAY_EVENTS, entryType(entry)) ?? LEGACY_EVENTS.VOD_ITEM_PLAY_WAS_TRIGGERED;

export const OfflineItemState = {
  notExist: "NOT_EXISTS",
  preparing: "PREPARING",
  inProgress: "IN_PROGRESS",
  error: "ERROR",
  completed: "COMPLETED",
  expired: "EXPIRED",
} as const;

type OfflineState = (typeof OfflineItemState)[keyof typeof OfflineItemState];

const DOWNLOAD_EVENTS: Record<OfflineState, string | null> = {
  PREPARING: DOWNLOADS_EVENTS.download_start,
  COMPLETED: DOWNLOADS_EVENTS.download_success,
  ERROR: DOWNLOADS_EVENTS.download_error,
  NOT_EXISTS: DOWNLOADS_EVENTS.download_delete,
  IN_PROGRESS: null,
  EXPIRED: null,
};

const isOfflineState = (state: string): state is OfflineState =>
  Object.hasOwn(DOWNLOAD_EVENTS, state);

/** The event for a download's new state, if there is one. Throws for a state that no download has. */
export function downloadsEventForState(state: string): string | null {
  if (!isOfflineState(state)) throw new Error("Didn't expect to get here");
  return DOWNLOAD_EVENTS[state];
}
