import type { NavItem } from "@sunvale/config/formats";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { groupIdsOf } from "@sunvale/rendering/focus/tvos/groups";
import { dequal } from "dequal";
import { useEffect, useState } from "react";
import { blurEntry, type Entries, generateMappingData } from "./menuRecord";

/** The group of the menu's items, by which the system finds them. */
export const menuGroupId = "DefaultNavigation";

function isContentFocused(): boolean {
  const { focused } = focusManager;
  if (!focused || focused.props.id === "navbar") return false;
  return !groupIdsOf(focused.scope).includes(menuGroupId);
}

/** Which item has the focus, and which had it last, as far as the menu knows. */
export function useMappingData(selected: string | undefined, items: NavItem[]) {
  const [state, setState] = useState(() => ({
    items,
    mappingData: generateMappingData(selected, items) as Entries,
  }));
  if (state.items !== items && !dequal(state.items, items)) {
    setState({ items, mappingData: generateMappingData(selected, items) });
  }
  const [update] = useState(() => (change: (entries: Entries) => Entries) => {
    setState((current) => {
      const mappingData = change(current.mappingData);
      return mappingData === current.mappingData ? current : { ...current, mappingData };
    });
  });
  // The menu comes back with a screen whose content has the focus: no item loses it then.
  useEffect(() => {
    const follow = () => {
      if (isContentFocused()) update((entries) => blurEntry(entries));
    };
    follow();
    return focusManager.subscribe(follow);
  }, [update]);
  return [state.mappingData, update] as const;
}
