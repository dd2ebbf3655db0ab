import { type RefObject, useLayoutEffect, useRef } from "react";
import { ScrollView, type ScrollViewProps } from "react-native";
import { useScreenPlace } from "./useScreenPlace";
import { ViewportTracker } from "./ViewportTracker";

interface ScreenScrollProps extends Omit<ScrollViewProps, "onScroll" | "onContentSizeChange"> {
  /** The screen whose scroll position is kept for the way back. */
  screenId: string;
  ref?: RefObject<ScrollView | null>;
}

/** The id under which the scroll position of a whole screen is kept. */
export const scrollIdOf = (screenId: string) => `scroll/${screenId}`;

/** Scrolls a screen that holds more than a list of components, and reports the visible area to the lists in it. */
export function ScreenScroll({
  ref,
  screenId,
  contentContainerStyle,
  ...props
}: ScreenScrollProps) {
  const { place, heldLengths, noteLength, noteOffset } = useScreenPlace(
    scrollIdOf(screenId),
    () => true,
  );
  const own = useRef<ScrollView>(null);
  const scroller = ref ?? own;
  const first = useRef(place?.offset);
  // A page does not support an initial offset.
  useLayoutEffect(() => {
    if (first.current) scroller.current?.scrollTo({ y: first.current, animated: false });
  }, [scroller]);
  return (
    <ViewportTracker>
      <ScrollView
        {...props}
        contentContainerStyle={[contentContainerStyle, { minHeight: heldLengths?.[0] }]}
        contentOffset={place && { x: 0, y: place.offset }}
        onContentSizeChange={(_width, height) => noteLength(0, height)}
        onScroll={noteOffset}
        ref={scroller}
      />
    </ViewportTracker>
  );
}
