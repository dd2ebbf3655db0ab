/*
 * Reports presses in the menu and on cells to the host's analytics, and opens the pressed entry.
 * The senders build a record under the names from analyticsEvents, drop missing values and hand it
 * to postAnalyticEvent, which checks it before it reaches the bridge. onCellPress reports first
 * and navigates afterwards.
 */
import type { NavItem, UIComponentRecord } from "@sunvale/config/formats";
import { extensionsEvents } from "@sunvale/foundation/analytics/properties";
import { redactText } from "@sunvale/foundation/logging/secrets";
import { entryType, SCREEN_TYPES } from "@sunvale/foundation/navigation/itemTypes";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { getItemType } from "@sunvale/foundation/navigation/routes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { getHost } from "@sunvale/host/current";
import {
  ANALYTICS_CORE_EVENTS,
  ANALYTICS_COMPONENT_EVENTS as COMPONENT,
  ANALYTICS_ENTRY_EVENTS as ENTRY,
  ANALYTICS_MENU_ITEM_EVENTS as MENU_ITEM,
} from "./analyticsEvents";

type Properties = Record<string, unknown> | null;

/**
 * Null counts as valid, because typeof null is "object"; that is how an event without properties
 * gets through. A string or a number as properties is refused, and the event is then dropped
 * silently.
 */
export const isValidAnalyticsData = (name: unknown, properties: unknown = null): boolean =>
  typeof name === "string" && typeof properties === "object";

/** Does nothing on devices without the analytics bridge. */
export function postAnalyticEvent(name: string, properties: Properties): void {
  if (isValidAnalyticsData(name, properties)) getHost().analytics?.postEvent(name, properties);
}

/**
 * The bridge may exist without timed events, so the method itself is called optionally as well.
 */
export function startAnalyticsTimedEvent(name: string, properties: Properties): void {
  if (isValidAnalyticsData(name, properties)) {
    getHost().analytics?.postTimedEvent?.(name, properties);
  }
}

/**
 * Nothing is remembered from the start call, so the caller has to pass the name again.
 */
export function endAnalyticsTimedEvent(name: string, properties: Properties): void {
  if (isValidAnalyticsData(name, properties)) {
    getHost().analytics?.endTimedEvent?.(name, properties);
  }
}

/**
 * Leaves out the whole key, so an item without a title sends no "Item Name" at all.
 */
const withoutMissing = (properties: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(properties).filter(([, value]) => isNotNil(value)));

interface PressedItem {
  item: NavItem;
  /** From 0, among the items on the same side of the menu. */
  index: number;
  isHome: boolean;
}

/**
 * Numbers are sent as text and count from 1: index 0 becomes "1".
 */
export function sendTapMenuItem({ item, index, isHome }: PressedItem): void {
  postAnalyticEvent(
    ANALYTICS_CORE_EVENTS.TAP_MENU_ICON,
    withoutMissing({
      [MENU_ITEM.ITEM_INDEX]: String(index + 1),
      [MENU_ITEM.ITEM_TYPE]: item.type,
      [MENU_ITEM.ITEM_TITLE]: item.title,
      [MENU_ITEM.ITEM_ID]: item.id,
      [MENU_ITEM.ITEM_HOME_SCREEN]: isHome ? "YES" : "NO",
    }),
  );
  // A press on the home item thus sends two events, the tap first.
  if (isHome) postAnalyticEvent(ANALYTICS_CORE_EVENTS.HOME_SCREEN_VIEWED, null);
}

/** Called when an item is pressed. */
export const onMenuItemFocus = (pressed: PressedItem): void => sendTapMenuItem(pressed);

/**
 * A missing cell style is sent as "N/A", while other missing values are left out. The source is
 * redacted before it is encoded, since encoding turns characters such as "=" into "%3D" and
 * redactText would no longer see the plain text.
 */
export function sendTapCellEvent(
  entry: FeedEntry,
  component: UIComponentRecord,
  headerTitle: string | undefined,
  index: number,
): void {
  const source = component.data?.source;
  postAnalyticEvent(
    ANALYTICS_CORE_EVENTS.TAP_CELL,
    withoutMissing({
      [ENTRY.ITEM_TYPE]: entryType(entry),
      [ENTRY.ITEM_TITLE]: entry.title,
      [ENTRY.ITEM_ID]: entry.id,
      [ENTRY.ITEM_INDEX]: String(index + 1),
      analyticsCustomProperties: extensionsEvents(entry.extensions),
      [COMPONENT.COMPONENT_ID]: component.id,
      [COMPONENT.COMPONENT_TYPE]: component.component_type,
      [COMPONENT.CELL_STYLE]:
        component.styles?.cell_style ?? ANALYTICS_CORE_EVENTS.ITEM_NOT_AVAILABLE,
      [COMPONENT.COMPONENT_SOURCE]: source && encodeURIComponent(redactText(String(source))),
      [COMPONENT.HEADER_TITLE]: headerTitle,
    }),
  );
}

/** Opens an entry. The component may name the screen for entries that are no films. */
export function onCellPress(
  entry: FeedEntry,
  navigator: Pick<Navigator, "push">,
  component: UIComponentRecord,
  headerTitle: string | undefined,
  index: number,
  layoutVersion = "v1",
): void {
  sendTapCellEvent(entry, component, headerTitle, index);
  // The tap has been reported by now, so another layout version still counts the press but opens
  // nothing.
  if (layoutVersion !== "v1" && layoutVersion !== "v2") return;
  const target = component.data?.target;
  const isPlayable = getItemType(entry, layoutVersion) === SCREEN_TYPES.PLAYABLE;
  // The entry's own screen_type wins over the component's target, and a playable entry ignores the
  // target. With target "details", a plain entry is pushed as a copy with screen_type "details";
  // the entry passed in is not changed.
  const opensTarget = !isPlayable && target && !entry.screen_type;
  navigator.push(opensTarget ? { ...entry, screen_type: target } : entry);
}
