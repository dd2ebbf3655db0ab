import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useEntryScreenId } from "@sunvale/foundation/pipes/useEntryScreenId";
import type { UIComponentProps } from "@sunvale/rendering/model";
import {
  type ComponentType,
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from "react";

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

/** Tells the navigator and the screen's feeds which entry was chosen, before the frame is shown. */
function usePublishedChoice(entry: FeedEntry | undefined, screenId: string | undefined) {
  const navigator = useNavigation();
  const [, setEntry] = OrvoPipesEntryContext.useOrvoPipesContext(navigator.currentRoute);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a choice is known by its id
  useLayoutEffect(() => {
    if (!entry || !screenId) return;
    // The entry belongs to the feed; the navigator keeps a copy of its own.
    navigator.setNestedScreenContent({ ...entry }, screenId);
    setEntry(entry);
  }, [entry?.id]);
}

export const withScreenSelectionContextProvider = (Component: ComponentType<UIComponentProps>) =>
  function WithSelection(props: UIComponentProps) {
    const { component, orvoPipesData } = props;
    const entries = orvoPipesData?.data?.entry;
    const navigator = useNavigation();
    const [selectedEntry, setSelectedEntry] = useState<FeedEntry | undefined>(
      () => toEntry(navigator.getNestedEntry()) ?? entries?.[0],
    );
    const screenId = useEntryScreenId(selectedEntry) ?? component.data?.target;
    usePublishedChoice(selectedEntry, screenId);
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
  };

/** What the navigator keeps opened a screen; here it is always an entry. */
const toEntry = (item: ReturnType<ReturnType<typeof useNavigation>["getNestedEntry"]>) => {
  if (!item) return undefined;
  const { type, ...rest } = item;
  return { ...rest, type: typeof type === "string" ? { value: type } : type };
};
