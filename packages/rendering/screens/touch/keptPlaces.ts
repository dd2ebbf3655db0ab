import {
  useModalNavigationContext,
  useNestedNavigationContext,
} from "@sunvale/foundation/contexts/navigationFlags";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useMemo } from "react";

/** Where a list stood when the viewer left it, and how many of its items were there. */
export interface KeptPlace {
  offset: number;
  items: number;
  /** How long the items were, for lists that hold their places until they are drawn again. */
  lengths?: readonly number[];
  /** How wide the list was: in another width its items have other lengths. */
  width?: number;
}

const places = new Map<string, Map<string, KeptPlace>>();

/**
 * Remembers where a list of the current screen stands, as long as the way back leads to that screen. The list
 * is drawn anew then, and starts at the place that it finds here. Each tab of a screen has places of its own.
 */
export function useKeptPlace(listId: string) {
  const { key, getStack, getNestedEntry } = useNavigation(true);
  const isNested = useNestedNavigationContext();
  // What lies over the screens opens anew each time.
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
