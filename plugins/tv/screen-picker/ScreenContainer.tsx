import { useEntryScreenId } from "@sunvale/foundation/pipes/useEntryScreenId";
import type { FocusNeighbours } from "@sunvale/rendering/model";
import { River } from "@sunvale/rendering/screens/River";
import { NestedScreen } from "../../shared/NestedScreen";
import { useScreenSelectionContext } from "./selection";

interface ScreenContainerProps {
  groupId: string;
  /** The id of the screen for entries that have none of their own. */
  targetScreen: string | undefined;
  focused: boolean;
  parentFocus: FocusNeighbours;
}

/** The screen of the chosen entry, inside the picker's own. */
export function ScreenContainer({ groupId, targetScreen, ...focus }: ScreenContainerProps) {
  const { selectedEntry } = useScreenSelectionContext();
  const screenId = useEntryScreenId(selectedEntry) ?? targetScreen ?? "";
  return (
    <NestedScreen entry={selectedEntry} screenId={screenId}>
      <River
        {...focus}
        feedUrl={selectedEntry?.content?.src}
        groupId={`${groupId}.ScreenContainer`}
        isInsideContainer
        key={`${screenId}:${selectedEntry?.id}`}
        screenId={screenId}
      />
    </NestedScreen>
  );
}
