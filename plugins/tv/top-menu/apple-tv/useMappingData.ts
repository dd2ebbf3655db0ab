import type { NavItem } from "@sunvale/config/formats";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { groupIdsOf } from "@sunvale/rendering/focus/tvos/groups";
import { dequal } from "dequal";
import { useEffect, useState } from "react";
import { blurEntry, type Entries, generateMappingData } from "./menuRecord";

/** The focus group of the menu, by which the system finds its items. */
export const menuGroupId = "DefaultNavigation";

function isContentFocused(): boolean {
  const { focused } = focusManager;
  if (!focused || focused.props.id === "navbar") return false;
  return !groupIdsOf(focused.scope).includes(menuGroupId);
}

/** Tracks which menu item has the focus, and which had it last. */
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
  // When the menu reappears with a screen whose content has the focus, no item reports a blur, so the focus is
  // followed here.
  useEffect(() => {
    const follow = () => {
      if (isContentFocused()) update((entries) => blurEntry(entries));
    };
    follow();
    return focusManager.subscribe(follow);
  }, [update]);
  return [state.mappingData, update] as const;
}
