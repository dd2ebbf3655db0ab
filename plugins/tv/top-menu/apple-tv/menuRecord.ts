import type { NavItem } from "@sunvale/config/formats";

export interface MenuMappingEntry {
  id: string;
  targetId: string | undefined;
  navigationItem: NavItem;
  originalIndex: number;
  focused: boolean;
  /** True for the item that had the focus last; at the start, for the current screen's. */
  selected: boolean;
}

export type Entries = readonly MenuMappingEntry[];
type ScreenId = string | undefined;

/** The id of an item's view. It contains the item's id, since several items may open the same screen. */
export function focusableItemIdByData(item: NavItem | undefined): string | undefined {
  const target = item?.data?.target;
  return target ? `${item.id}.${target}` : item?.id;
}

export function generateMappingData(selected: ScreenId, items: readonly NavItem[]) {
  const current = items.findIndex(({ data }) => data?.target && data.target === selected);
  return items.map((navigationItem, originalIndex): MenuMappingEntry => {
    const isCurrent = originalIndex === current;
    return {
      id: navigationItem.id,
      targetId: navigationItem.data?.target,
      navigationItem,
      originalIndex,
      focused: isCurrent,
      selected: isCurrent,
    };
  });
}

export const findItemByTarget = (entries: Entries, screenId: ScreenId) =>
  screenId ? entries.find(({ targetId }) => targetId === screenId) : undefined;

export const findHomeItem = findItemByTarget;

export const findItemToFocus = (entries: Entries, screenId: ScreenId) =>
  entries.find(({ selected }) => selected) ?? findItemByTarget(entries, screenId);

export const isMenuFocused = (entries: Entries) => entries.some(({ focused }) => focused);

/** Marks the item as the only focused one. */
export const selectEntry = (entries: Entries, id: string) =>
  entries.map((entry) => ({ ...entry, selected: entry.id === id, focused: entry.id === id }));

/** Marks the item as not focused; without an id, whichever was. */
export const blurEntry = (entries: Entries, id?: string): Entries =>
  entries.some((entry) => entry.focused && (id ?? entry.id) === entry.id)
    ? entries.map((entry) => ({ ...entry, focused: false }))
    : entries;
