import type { UIComponentRecord } from "@sunvale/config/formats";
import type { OrvoPipesData } from "../pipes/model";
import { postAnalyticEvent } from "./bridge";
import { TAPPING_EVENTS } from "./events";
import { analyticsUtilsLogger } from "./loggers";
import {
  downloadsEventForState,
  eventForComponent,
  eventForEntry,
  extensionsEvents,
  type ReportedItem,
  replaceAnalyticsPropsNils,
} from "./properties";
import { sendScreenEvent } from "./screenEvents";
import type { AnalyticsScreenProperties } from "./screenProperties";

/** The component around the tapped item. Its own properties replace those of the tap. */
export interface TapContext {
  component?: UIComponentRecord;
  orvoPipesData?: OrvoPipesData;
}

export interface ExtraProps extends TapContext {
  item?: ReportedItem | null;
  /** From 0. */
  index?: number | null;
  screenData?: unknown;
  forceReload?: boolean;
}

export interface AnalyticsEvent {
  analyticsScreenData?: AnalyticsScreenProperties;
  extraProps?: ExtraProps;
}

const { TAP_CELL, TAP_MENU, TAP_NAVBAR_BACK_BUTTON } = TAPPING_EVENTS;

function post(name: string, properties: object): void {
  analyticsUtilsLogger.debug({ message: `Sent ${name}`, data: properties });
  postAnalyticEvent(name, properties);
}

function tapProperties(
  own: TapContext,
  { item, index, ...extra }: ExtraProps,
  screen: AnalyticsScreenProperties = {},
): object {
  const feed = own.orvoPipesData ?? extra.orvoPipesData;
  const analyticsCustomProperties = extensionsEvents(item?.extensions);
  return {
    ...eventForEntry(item, typeof index === "number" ? index + 1 : null),
    ...eventForComponent(own.component ?? extra.component, feed?.data?.title, feed),
    ...replaceAnalyticsPropsNils(screen),
    ...(analyticsCustomProperties && { analyticsCustomProperties }),
  };
}

export function sendOnClickEvent({
  props = {},
  analyticsScreenData,
  extraProps = {},
}: AnalyticsEvent & { props?: TapContext }): void {
  if (!analyticsScreenData) {
    analyticsUtilsLogger.error(
      `sendOnClickEvent: no screen data available to send analytics event ${TAP_CELL}`,
    );
    return;
  }
  post(TAP_CELL, tapProperties(props, extraProps, analyticsScreenData));
}

export const sendHeaderClickEvent = ({
  props = {},
  extraProps = {},
}: Pick<AnalyticsEvent, "extraProps"> & { props?: TapContext }): void =>
  post(TAP_CELL, tapProperties(props, extraProps));

export const sendSelectCellEvent = (
  entry: ReportedItem,
  component: UIComponentRecord,
  headerTitle: string | undefined,
  index: number,
): void =>
  post(TAP_CELL, {
    ...eventForEntry(entry, index + 1),
    ...eventForComponent(component, headerTitle),
  });

export function sendMenuClickEvent({ extraProps = {} }: AnalyticsEvent): void {
  const { item } = extraProps;
  if (!item) {
    const message = `sendMenuClickEvent: no item data available to send analytics event ${TAP_MENU}`;
    analyticsUtilsLogger.error({ message, data: extraProps });
    return;
  }
  post(TAP_MENU, replaceAnalyticsPropsNils({ selected_area: item.title }));
}

export const sendOnNavItemClickEvent = ({ extraProps }: AnalyticsEvent): void =>
  post(TAP_MENU, { selected_area: extraProps?.item?.title });

export const sendMenuToggleEvent = (): void => post(TAP_MENU, { selected_area: "side_menu" });

/** Back buttons pass a context, which is not reported. */
export const sendBackButtonClickEvent = (_context?: unknown): void =>
  post(TAP_NAVBAR_BACK_BUTTON, { trigger: "navbar" });

export const sendHardwareBackButtonClickEvent = (_context?: unknown): void =>
  post(TAP_NAVBAR_BACK_BUTTON, { trigger: "device" });

export function sendDownloadsEvent({ item, state }: { item: ReportedItem; state: string }): void {
  try {
    const name = downloadsEventForState(state);
    const { id, title, content } = item;
    if (name) post(name, replaceAnalyticsPropsNils({ id, title, contentType: content?.type }));
  } catch (exception) {
    const message = "A download's state cannot be reported";
    analyticsUtilsLogger.warning({ message, data: { state }, exception });
  }
}

/** The senders for a component. */
export const getAnalyticsFunctions = (component: {
  readonly props?: TapContext;
  /** Passed by plugins, and not reported. */
  readonly appData?: unknown;
}) => ({
  sendOnClickEvent: (event: AnalyticsEvent) =>
    sendOnClickEvent({ ...event, props: component.props }),
  sendHeaderClickEvent: (extraProps?: ExtraProps) =>
    sendHeaderClickEvent({ extraProps, props: component.props }),
  sendMenuClickEvent,
  sendMenuToggleEvent,
  sendBackButtonClickEvent,
  sendOnNavItemClickEvent,
  sendHardwareBackButtonClickEvent,
  sendScreenEvent,
  sendDownloadsEvent,
});

export type AnalyticsSenders = ReturnType<typeof getAnalyticsFunctions>;
