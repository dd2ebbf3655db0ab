import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
} from "react";

const logger = utilsLogger.addSubsystem("nestedScreen");

/** Passes the chosen entry to the navigator and the screen's feeds before the browser paints. */
export function usePublishedChoice(entry: FeedEntry | undefined, screenId = "") {
  const navigator = useNavigation();
  const [, setEntry] = OrvoPipesEntryContext.useOrvoPipesContext(navigator.currentRoute);
  // biome-ignore lint/correctness/useExhaustiveDependencies: entries with the same id are the same choice
  useLayoutEffect(() => {
    if (!entry) return;
    // A copy, since the navigator changes its entry and this one belongs to the feed.
    navigator.setNestedScreenContent({ ...entry }, screenId);
    setEntry(entry);
  }, [entry?.id]);
}

/** The ids of the screens around a nested one, so that no screen is nested in itself. */
const EnclosingScreens = createContext<readonly string[]>([]);

interface NestedScreenProps {
  /** The chosen entry, which the screen shows. */
  entry: FeedEntry | undefined;
  screenId: string;
  children: ReactNode;
}

/** Draws the screen of a chosen entry inside the open one. If it fails, like a film's, the other choices remain. */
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

  // The navigator gets a new choice only after the first drawing; until then the new screen would show the old entry.
  const isPublished = navigator.getNestedEntry()?.id === entry?.id;
  if (!isPublished || isNestedInItself) return null;
  return (
    <EnclosingScreens.Provider value={enclosing}>
      <PartBoundary drawnFrom={[entry?.id, screenId]}>{children}</PartBoundary>
    </EnclosingScreens.Provider>
  );
}
