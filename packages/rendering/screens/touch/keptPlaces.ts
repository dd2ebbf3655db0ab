import {
  useModalNavigationContext,
  useNestedNavigationContext,
} from "@sunvale/foundation/contexts/navigationFlags";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useMemo } from "react";

/** The scroll position of a list when the viewer left it, and the number of items that it had. */
export interface KeptPlace {
  offset: number;
  items: number;
  /** The lengths of the items, for lists that keep space free until the items are drawn again. */
  lengths?: readonly number[];
  /** The width of the list, since items have other lengths in another width. */
  width?: number;
}

const places = new Map<string, Map<string, KeptPlace>>();

/**
 * Remembers the scroll position of a list on the current screen, as long as the viewer can go back to that screen.
 * When the list is drawn again, it starts there. Each tab of a screen has positions of its own.
 */
export function useKeptPlace(listId: string) {
  const { key, getStack, getNestedEntry } = useNavigation(true);
  const isNested = useNestedNavigationContext();
  // Modals open at their start each time.
  const isOnStack = !useModalNavigationContext();
  return useMemo(() => {
    const stack = new Set(getStack().map((entry) => entry.key));
    for (const known of places.keys()) if (!stack.has(known) && known !== key) places.delete(known);
    const id = isNested ? `${getNestedEntry()?.id}/${listId}` : listId;
    return {
      place: isOnStack ? places.get(key)?.get(id) : undefined,
      keep(place: KeptPlace) {
        if (!isOnStack) return;
        const lists = places.get(key) ?? new Map<string, KeptPlace>();
        places.set(key, lists.set(id, place));
      },
    };
  }, [key, getStack, getNestedEntry, isNested, isOnStack, listId]);
}
