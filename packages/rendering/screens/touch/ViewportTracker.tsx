/*
 * Wraps a scrolling list and turns its scroll, layout and content size events into one description
 * of the visible area, which goes to the listeners through a context. Each handler passes only
 * what has changed to a shared report function, which merges it into the last known area. The
 * list's own handlers for these events run after the report.
 */
import {
  cloneElement,
  isValidElement,
  type ReactElement,
  type RefObject,
  useCallback,
  useMemo,
  useRef,
  useState,
} from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import { type ViewportEvent, ViewportEventContext, ViewportEvents } from "./viewportEvents";

/** Milliseconds between two reports while the list scrolls; its last position is always reported. */
const THROTTLE = 100;

interface TrackedListProps {
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  onContentSizeChange?: (width: number, height: number) => void;
  scrollEventThrottle?: number;
  /** The initial position of the list. */
  contentOffset?: { x: number; y: number };
  ref?: RefObject<unknown>;
}

/** Reports a scrolling list's visible area to the views inside it; the list itself works as before. */
export function ViewportTracker({ children }: { children: ReactElement<TrackedListProps> }) {
  const [events] = useState(() => new ViewportEvents(true));
  const own = useRef<unknown>(null);
  const list = isValidElement(children) ? children.props : {};
  const area = useRef<ViewportEvent>({
    offsetX: list.contentOffset?.x ?? 0,
    offsetY: list.contentOffset?.y ?? 0,
    width: 0,
    height: 0,
    parentHandle: null,
    shouldMeasureLayout: true,
  });
  // The clone below gets this ref, so the list's own one has to be reused, or its owner would lose
  // hold of the list.
  const listRef = list.ref ?? own;

  const report = useCallback(
    (change: Partial<ViewportEvent>) => {
      // Merging keeps the other values: after a layout with height 500, a scroll to 700 reports
      // offset 700 together with height 500. The handle is read at each report because the ref is
      // empty until the list is mounted.
      area.current = { ...area.current, ...change, parentHandle: listRef.current };
      events.notify(area.current);
    },
    [events, listRef],
  );
  const tracked = useMemo(() => {
    const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { contentOffset } = event.nativeEvent;
      // Scrolling does not move views within the content, so listeners may go on using the
      // positions they have measured.
      report({ offsetX: contentOffset.x, offsetY: contentOffset.y, shouldMeasureLayout: false });
      list.onScroll?.(event);
    };
    return {
      ref: listRef,
      scrollEventThrottle: list.scrollEventThrottle ?? THROTTLE,
      onScroll,
      // Android may delay the last scroll event.
      onMomentumScrollEnd: onScroll,
      onLayout(event: LayoutChangeEvent) {
        const { width, height } = event.nativeEvent.layout;
        report({ width, height, shouldMeasureLayout: true });
        list.onLayout?.(event);
      },
      onContentSizeChange(width: number, height: number) {
        // Content that grows or shrinks may have shifted the views inside it, so their positions
        // have to be measured again.
        report({ shouldMeasureLayout: true });
        list.onContentSizeChange?.(width, height);
      },
    };
  }, [list, listRef, report]);
  return (
    <ViewportEventContext.Provider value={events}>
      {cloneElement(children, tracked)}
    </ViewportEventContext.Provider>
  );
}
