import { useMemo } from "react";
import { SEEK_TYPE } from "./steps";
import { useAutoSeek } from "./useAutoSeek";
import { useTapSeek } from "./useTapSeek";

/**
 * The handlers of buttons and keys for jumping. Each jump of a held one restarts the timer that hides the controls.
 */
export function useSeek(resetHUDTimer?: () => void) {
  const { handlePressEvent } = useTapSeek();
  const { autoSeekStart, autoSeekStop } = useAutoSeek(resetHUDTimer);

  return useMemo(() => {
    const holdForward = () => autoSeekStart(SEEK_TYPE.FORWARD);
    const holdRewind = () => autoSeekStart(SEEK_TYPE.REWIND);
    return {
      onForwardPress: () => handlePressEvent(SEEK_TYPE.FORWARD),
      onRewindPress: () => handlePressEvent(SEEK_TYPE.REWIND),
      onForwardPressIn: holdForward,
      onForwardLongPress: holdForward,
      onRewindPressIn: holdRewind,
      onRewindLongPress: holdRewind,
      onForwardPressOut: autoSeekStop,
      onRewindPressOut: autoSeekStop,
    };
  }, [autoSeekStart, autoSeekStop, handlePressEvent]);
}

export type SeekMethods = ReturnType<typeof useSeek>;
