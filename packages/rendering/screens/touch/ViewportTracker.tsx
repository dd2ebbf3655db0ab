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

interface TrackedListProps {
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  onContentSizeChange?: (width: number, height: number) => void;
  scrollEventThrottle?: number;
  ref?: RefObject<unknown>;
}

/** Tells the views inside a scrolling list what of it is visible; the list works as before. */
export function ViewportTracker({ children }: { children: ReactElement<TrackedListProps> }) {
  const [events] = useState(() => new ViewportEvents(true));
  const area = useRef<ViewportEvent>({
    offsetX: 0,
    offsetY: 0,
    width: 0,
    height: 0,
    parentHandle: null,
    shouldMeasureLayout: true,
  });
  const own = useRef<unknown>(null);
  const list = isValidElement(children) ? children.props : {};
  const listRef = list.ref ?? own;

  const report = useCallback(
    (change: Partial<ViewportEvent>) => {
      area.current = { ...area.current, ...change, parentHandle: listRef.current };
      events.notify(area.current);
    },
    [events, listRef],
  );
  const tracked = useMemo(
    () => ({
      ref: listRef,
      scrollEventThrottle: list.scrollEventThrottle ?? 16,
      onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
        const { contentOffset } = event.nativeEvent;
        report({ offsetX: contentOffset.x, offsetY: contentOffset.y, shouldMeasureLayout: false });
        list.onScroll?.(event);
      },
      onLayout(event: LayoutChangeEvent) {
        const { width, height } = event.nativeEvent.layout;
        report({ width, height, shouldMeasureLayout: true });
        list.onLayout?.(event);
      },
      onContentSizeChange(width: number, height: number) {
        report({ shouldMeasureLayout: true });
        list.onContentSizeChange?.(width, height);
      },
    }),
    [list, listRef, report],
  );
  return (
    <ViewportEventContext.Provider value={events}>
      {cloneElement(children, tracked)}
    </ViewportEventContext.Provider>
  );
}
