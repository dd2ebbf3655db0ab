import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import type { FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { toNumber, toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";

export const GROUP_INFO_COMPONENT = "group-info-kf";
export const EMPTY_GROUP_COMPONENT = "empty_group_component";
export const VERTICAL_LIST_COMPONENT_TYPE = "list-kf";
export const GRID_COMPONENT_TYPE = "grid-kf";
export const HORIZONTAL_LIST_COMPONENT_TYPE = "horizontal_list_kf";

const PAGING_TYPES = [
  VERTICAL_LIST_COMPONENT_TYPE,
  GRID_COMPONENT_TYPE,
  HORIZONTAL_LIST_COMPONENT_TYPE,
];

type Components = readonly UIComponentRecord[];

const isOfType =
  (...types: string[]) =>
  ({ component_type }: UIComponentRecord) =>
    types.includes(component_type);

const childrenOf = ({ ui_components }: UIComponentRecord): Components => ui_components ?? [];

const baseOf = (group: UIComponentRecord) =>
  childrenOf(group).filter((child) => !isOfType(EMPTY_GROUP_COMPONENT)(child));

/** How many entries the components take together; one without a limit counts for none. */
export const componentsCapacity = (components: Components): number =>
  components.reduce((sum, { rules }) => sum + toNumberWithDefaultZero(rules?.item_limit), 0);

/** The children that are repeated while there are entries left. */
export function repeatPattern(
  base: Components,
  rules: ConfigurationValues | null | undefined,
): Components {
  if (rules?.repeat_pattern_type !== "last") return base;
  const count = toNumber(rules.repeat_num_of_components ?? 1);
  return count && count < base.length ? base.slice(-count) : base;
}

export function componentsRepeatCount(
  base: Components,
  pattern: Components,
  entries: number,
): number {
  const remaining = entries - componentsCapacity(base);
  const capacity = componentsCapacity(pattern);
  // A pattern that takes no entries would never use them up.
  return remaining > 0 && capacity > 0 ? Math.ceil(remaining / capacity) : 0;
}

export const replacePositionWithOffset = (components: Components, offset: number) =>
  components.map((component, index) => ({ ...component, position: offset + index + 1 }));

export function repeatedComponents(base: Components, pattern: Components, entries: number) {
  const list = [...base];
  for (let left = componentsRepeatCount(base, pattern, entries); left > 0; left -= 1) {
    list.push(...replacePositionWithOffset(pattern, list.length - 1));
  }
  return list;
}

/** A group's children, with the copies that its pattern adds for so many entries. */
export function generateRepeatableUIComponents(
  group: UIComponentRecord,
  entries: number,
): UIComponentRecord[] {
  const base = baseOf(group);
  const type = group.rules?.repeat_pattern_type ?? "no";
  return type === "no" ? base : repeatedComponents(base, repeatPattern(base, group.rules), entries);
}

/** Copies have the id of the child that they copy, but a focus of their own. */
export function focusIdOf(children: Components, { id }: UIComponentRecord, position: number) {
  const isOriginal = children.findIndex((child) => child.id === id) === position;
  return isOriginal ? id : `${id}-${position}`;
}

export const getEmptyGroup = (group: UIComponentRecord) =>
  childrenOf(group).filter(isOfType(EMPTY_GROUP_COMPONENT, GROUP_INFO_COMPONENT));

export const shouldShowEmptyGroup = (group: UIComponentRecord) =>
  childrenOf(group).some(isOfType(EMPTY_GROUP_COMPONENT));

/** Returns whether the child at a position loads further pages: only the last configured list does. */
export function hasPagination(group: UIComponentRecord) {
  const last = baseOf(group).findLastIndex(isOfType(...PAGING_TYPES));
  return (position: number) => position === last;
}

export const allTrue = (flags: readonly boolean[]) => flags.every(Boolean);

/** The limit of a child: none when it is not set, NaN when it is no number. */
function itemLimit({ rules }: UIComponentRecord): number {
  const limit = rules?.item_limit;
  if (limit === undefined || limit === null || limit === "") return Number.POSITIVE_INFINITY;
  return toNumber(limit) ?? Number.NaN;
}

const isSameShare = (share: FeedEntry[], known: FeedEntry[] | undefined) =>
  known?.length === share.length && share.every((entry, index) => entry === known[index]);

/**
 * Divides the group's entries among its children, in order. A child whose entries stay the same keeps its record, so
 * that it is not drawn again when a page arrives for another one.
 */
export function splitFeed(
  children: Components,
  feed: OrvoPipesData | undefined,
  previous: readonly (OrvoPipesData | undefined)[] = [],
): (OrvoPipesData | undefined)[] {
  let offset = 0;
  return children.map((child, position) => {
    if (!feed || child.component_type === GROUP_INFO_COMPONENT) return feed;
    const limit = itemLimit(child);
    const start = offset;
    offset += limit;
    const entries = feed.data?.entry;
    if (!entries || limit === 0 || Number.isNaN(limit)) return feed;
    const share = Number.isFinite(start) ? entries.slice(start, start + limit) : [];
    const known = previous[position];
    if (known && known.loading === feed.loading && isSameShare(share, known.data?.entry))
      return known;
    return { ...feed, data: { ...feed.data, entry: share } };
  });
}
