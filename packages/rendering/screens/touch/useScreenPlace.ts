import { useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import { useKeptPlace } from "./keptPlaces";

/** Milliseconds in which loaded components may still have to be measured. */
const SETTLING_TIME = 1000;

/**
 * Returns the viewer to the position where they left a screen. Until its components are there again, each keeps its
 * former height, so that nothing moves. `areLoaded` tells whether the first `count` components have loaded; those below
 * may load only when the viewer scrolls down.
 */
export function useScreenPlace(listId: string, areLoaded: (count: number) => boolean) {
  const { place, keep } = useKeptPlace(listId);
  const isLoaded = areLoaded(place?.items ?? 0);
  const [isReturning, setIsReturning] = useState(place !== undefined);
  const now = useRef({ offset: place?.offset ?? 0, lengths: [...(place?.lengths ?? [])] });

  useEffect(() => {
    if (!isReturning || !isLoaded) return;
    const timer = setTimeout(() => setIsReturning(false), SETTLING_TIME);
    return () => clearTimeout(timer);
  }, [isReturning, isLoaded]);
  useLayoutEffect(
    () => () => {
      const { offset, lengths } = now.current;
      keep({ offset, items: lengths.length, lengths: [...lengths] });
    },
    [keep],
  );
  const notes = useMemo(
    () => ({
      noteLength(index: number, length: number) {
        now.current.lengths[index] = length;
      },
      noteOffset({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
        now.current.offset = nativeEvent.contentOffset.y;
      },
    }),
    [],
  );
  return { place, heldLengths: isReturning ? place?.lengths : undefined, ...notes };
}
