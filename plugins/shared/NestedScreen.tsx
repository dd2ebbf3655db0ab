import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
} from "react";

const logger = utilsLogger.addSubsystem("nestedScreen");

/** Tells the navigator and the screen's feeds which entry was chosen, before the frame is shown. */
export function usePublishedChoice(entry: FeedEntry | undefined, screenId = "") {
  const navigator = useNavigation();
  const [, setEntry] = OrvoPipesEntryContext.useOrvoPipesContext(navigator.currentRoute);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a choice is known by its id
  useLayoutEffect(() => {
    if (!entry) return;
    // The entry belongs to the feed; the navigator keeps a copy of its own.
    navigator.setNestedScreenContent({ ...entry }, screenId);
    setEntry(entry);
  }, [entry?.id]);
}

/** The screens around a nested one: none of them may be nested in itself. */
const EnclosingScreens = createContext<readonly string[]>([]);

interface NestedScreenProps {
  /** The choice whose screen this is. */
  entry: FeedEntry | undefined;
  screenId: string;
  children: ReactNode;
}

/** Draws the screen of a chosen entry inside the open one. */
export function NestedScreen({ entry, screenId, children }: NestedScreenProps) {
  const navigator = useNavigation();
  const outer = useContext(EnclosingScreens);
  const ownId = navigator.activeRiver?.id;
  const enclosing = useMemo(
    () => [...outer, ...(ownId ? [ownId] : []), screenId],
    [outer, ownId, screenId],
  );
  const isNestedInItself = enclosing.indexOf(screenId) < enclosing.length - 1;
  useEffect(() => {
    if (!isNestedInItself) return;
    logger.warning({ message: "A screen cannot be shown inside itself", data: { screenId } });
  }, [isNestedInItself, screenId]);

  // The navigator hears of a choice one drawing later; until then the old entry would fill the new screen.
  const isPublished = navigator.getNestedEntry()?.id === entry?.id;
  if (!isPublished || isNestedInItself) return null;
  return <EnclosingScreens.Provider value={enclosing}>{children}</EnclosingScreens.Provider>;
}
