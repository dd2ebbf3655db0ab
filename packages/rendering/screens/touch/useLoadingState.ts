/*
 * Keeps one flag per component and derives from the flags what a screen needs to know about its
 * loading; finished and failed components go through the same setter.
 */
import { useCallback, useMemo, useState } from "react";

const NEVER = { shouldShowLoadingError: false, waitForAllComponents: false };

/** Which of a screen's components have loaded: each waits for those above it. A failure counts as loaded. */
export function useLoadingState(count: number) {
  const [flags, setFlags] = useState(() => Array.from({ length: count }, () => false));

  const onLoadFinished = useCallback((index?: number) => {
    // Returning the same array for a missing, unknown or already finished index spares a render.
    setFlags((current) =>
      index === undefined || current[index] !== false
        ? current
        : current.map((flag, position) => flag || position === index),
    );
  }, []);
  const onLoadFailed = useCallback(
    ({ index }: { index: number; error?: unknown }) => onLoadFinished(index),
    [onLoadFinished],
  );
  return useMemo(() => {
    const isAllLoaded = flags.every(Boolean);
    return {
      ...NEVER,
      isAllLoaded,
      isAnyLoading: !isAllLoaded,
      isFirstComponentLoading: flags[0] === false,
      onLoadFinished,
      onLoadFailed,
      // With flags true, false, true, the answer is yes for index 1 and no for index 2.
      arePreviousComponentsLoaded: (index: number) => flags.slice(0, index).every(Boolean),
    };
  }, [flags, onLoadFinished, onLoadFailed]);
}
