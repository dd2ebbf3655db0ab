import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useMemo } from "react";

/** Where a list stood when the viewer left it, and how many of its items were there. */
export interface KeptPlace {
  offset: number;
  items: number;
}

const places = new Map<string, Map<string, KeptPlace>>();

/**
 * Remembers where a list of the current screen stands, as long as the way back leads to that screen. The list
 * is drawn anew then, and starts at the place that it finds here.
 */
export function useKeptPlace(listId: string) {
  const { key, getStack } = useNavigation(true);
  return useMemo(() => {
    const stack = new Set(getStack().map((entry) => entry.key));
    for (const known of places.keys()) if (!stack.has(known) && known !== key) places.delete(known);
    return {
      place: places.get(key)?.get(listId),
      keep(place: KeptPlace) {
        const lists = places.get(key) ?? new Map<string, KeptPlace>();
        places.set(key, lists.set(listId, place));
      },
    };
  }, [key, getStack, listId]);
}
