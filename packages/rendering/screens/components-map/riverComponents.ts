import type { UIComponentRecord } from "@sunvale/config/formats";
import { isEmptyOrNil } from "@sunvale/config/values/transforms";
import { FAVOURITES } from "@sunvale/foundation/pipes/dataSource";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { isFocusable } from "../../focus/isFocusable";

type Components = readonly UIComponentRecord[];
type MaybeFeed = Feed | null | undefined;

const GROUP = "group-kf";
const SCREEN_PICKERS = ["screen-picker-kf-tv", "screen_picker"];

/** The address of a component's own feed, in feeds that hold one for each component. */
export function getFeedUrl(feed: MaybeFeed, index: number): string | null {
  const source = feed?.entry?.[index]?.content?.src;
  return source?.includes("fetchData?") ? source : null;
}

export const hasDataSource = (feed: MaybeFeed) => (component: UIComponentRecord, index: number) =>
  getFeedUrl(feed, index) || component.data?.source;

/** False for a component that hides without data and can get none. The device's favourites need no address. */
export const shouldIgnoreDataSource =
  (feed: MaybeFeed) => (component: UIComponentRecord, index: number) =>
    !getBoolFromConfigValue(component.rules?.hide_component_if_data_is_empty) ||
    component.data?.type === FAVOURITES ||
    Boolean(hasDataSource(feed)(component, index));

/** Leaves out the components that hide. The feed has one entry for each component, so it loses the same ones. */
export function withoutHiddenComponents(
  components: Components,
  feed: MaybeFeed,
): { components: UIComponentRecord[]; feed: MaybeFeed } {
  const kept = components.map(shouldIgnoreDataSource(feed));
  const isKept = (_: unknown, index: number) => kept[index] ?? true;
  return {
    components: components.filter(isKept),
    feed: feed && { ...feed, entry: feed.entry?.filter(isKept) },
  };
}

export const joinRiverComponentsId = (components: Components | null | undefined): string | false =>
  components?.map(({ id }) => id).join("") ?? false;

export const isScreenPicker = ({ riverComponents }: { riverComponents: Components }) =>
  SCREEN_PICKERS.includes(riverComponents[0]?.component_type ?? "");

/** A wider rule than `isScreenPicker`, for Apple's televisions and for those that run the app as a page. */
export const startsWithPicker = ([first]: Components) =>
  first?.component_type.includes("picker") ?? false;

export const getFirstComponentIndex = (components: Components) => components.findIndex(isFocusable);

const ownAnchorPoint = ({ component_type, styles }: UIComponentRecord): number | undefined => {
  if (SCREEN_PICKERS.includes(component_type)) return 0;
  const value = styles?.component_anchor_point_y;
  return isEmptyOrNil(value) ? undefined : Number(value);
};

/** The configured height on the screen of the first component that takes the focus. */
export function getFirstComponentAnchorPoint(components: Components): number | undefined {
  const first = components[getFirstComponentIndex(components)];
  if (!first) return undefined;
  return first.component_type === GROUP
    ? getFirstComponentAnchorPoint(first.ui_components ?? [])
    : ownAnchorPoint(first);
}

export const getComponentAnchorPoint = (component: UIComponentRecord): number | undefined =>
  component.component_type === GROUP && component.ui_components?.length
    ? getFirstComponentAnchorPoint(component.ui_components)
    : ownAnchorPoint(component);

/**
 * On Apple TV the component's own value counts first, even for headers and groups, and then that of the component
 * below a group's header.
 */
export function getContentAnchorPoint(
  component: UIComponentRecord | undefined,
): number | undefined {
  const value = [component, component?.ui_components?.[1]]
    .map((each) => each?.styles?.component_anchor_point_y)
    .find(isLikeNumber);
  return value === undefined ? undefined : Number(value);
}

export const isLikeNumber = (value: unknown): boolean =>
  typeof value === "number" || (typeof value === "string" && /^\d+$/.test(value));

/**
 * The place for a request to scroll from inside a component. In a group, the child that asked decides on the height.
 */
export function findScrollTarget(
  components: Components,
  componentId: string | undefined,
  innerIndex: number | undefined,
): { index: number; anchorPoint: number | undefined } {
  const index = components.findIndex(({ id }) => id === componentId);
  const component = components[index];
  const target =
    component?.component_type === GROUP ? component.ui_components?.[innerIndex ?? -1] : component;
  return { index, anchorPoint: target && ownAnchorPoint(target) };
}
