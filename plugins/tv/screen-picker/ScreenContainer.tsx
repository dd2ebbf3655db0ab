import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useEntryScreenId } from "@sunvale/foundation/pipes/useEntryScreenId";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { River } from "@sunvale/rendering/screens/River";
import { createContext, useContext, useEffect, useMemo } from "react";
import { useScreenSelectionContext } from "./selection";

const logger = utilsLogger.addSubsystem("screenPicker");

/** The screens around a nested one: none of them may be nested in itself. */
const EnclosingScreens = createContext<readonly string[]>([]);

interface ScreenContainerProps {
  groupId: string;
  /** What an entry without a screen of its own opens. */
  targetScreen: string | undefined;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

/** The screen of the chosen entry, inside the picker's own. */
export function ScreenContainer({
  groupId,
  targetScreen,
  focused,
  parentFocus,
}: ScreenContainerProps) {
  const navigator = useNavigation();
  const { selectedEntry } = useScreenSelectionContext();
  const screenId = useEntryScreenId(selectedEntry) ?? targetScreen ?? "";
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
  const isPublished = navigator.getNestedEntry()?.id === selectedEntry?.id;
  if (!isPublished || isNestedInItself) return null;
  return (
    <EnclosingScreens.Provider value={enclosing}>
      <River
        feedUrl={selectedEntry?.content?.src}
        focused={focused}
        groupId={`${groupId}.ScreenContainer`}
        isInsideContainer
        key={`${screenId}:${selectedEntry?.id}`}
        parentFocus={parentFocus}
        screenId={screenId}
      />
    </EnclosingScreens.Provider>
  );
}
