/*
 * Keeps the chosen feed entry for the components inside a wrapped picker. The provider starts from
 * the entry that the navigator holds, or else from the feed's first one, publishes the choice with
 * its screen id, and passes the entry, its index and the setter down through context.
 */
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useEntryScreenId } from "@sunvale/foundation/pipes/useEntryScreenId";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { type ComponentType, createContext, useContext, useMemo, useState } from "react";
import { usePublishedChoice } from "../../shared/NestedScreen";

interface Selection {
  selectedEntry: FeedEntry | undefined;
  setSelectedEntry: (entry: FeedEntry) => void;
  selectedEntryIndex: number;
}

export const ScreenSelectionContext = createContext<Selection>({
  selectedEntry: undefined,
  setSelectedEntry: () => {},
  selectedEntryIndex: 0,
});

export const useScreenSelectionContext = () => useContext(ScreenSelectionContext);

export function withScreenSelectionContextProvider(Component: ComponentType<UIComponentProps>) {
  function WithSelection(props: UIComponentProps) {
    const { component, orvoPipesData } = props;
    const entries = orvoPipesData?.data?.entry;
    const navigator = useNavigation();
    // The initializer runs once per mount, so a later feed does not change the choice by itself.
    // The key set below remounts this component when entries first arrive.
    const [selectedEntry, setSelectedEntry] = useState<FeedEntry | undefined>(
      () => toEntry(navigator.getNestedEntry()) ?? entries?.[0],
    );
    // An entry that yields no screen id falls back to the target in the component's data.
    const screenId = useEntryScreenId(selectedEntry) ?? component.data?.target;
    usePublishedChoice(selectedEntry, screenId);
    // The index is that of the first entry with the same id, or -1 if the chosen entry is no
    // longer in the feed. Without a feed it is 0.
    const value = useMemo(
      () => ({
        selectedEntry,
        setSelectedEntry,
        selectedEntryIndex: entries ? entries.findIndex(({ id }) => id === selectedEntry?.id) : 0,
      }),
      [selectedEntry, entries],
    );
    return (
      <ScreenSelectionContext.Provider value={value}>
        <Component {...props} />
      </ScreenSelectionContext.Provider>
    );
  }
  // The first choice is made when the list has entries, which may be later.
  return (props: UIComponentProps) => (
    <WithSelection key={String(Boolean(props.orvoPipesData?.data?.entry?.length))} {...props} />
  );
}

/** The navigator's type also allows screens, but here it is always an entry. */
const toEntry = (item: ReturnType<ReturnType<typeof useNavigation>["getNestedEntry"]>) => {
  if (!item) return undefined;
  const { type, ...rest } = item;
  // A type of "video" becomes { value: "video" }, and a type that is not a string passes
  // unchanged.
  return { ...rest, type: typeof type === "string" ? { value: type } : type };
};
