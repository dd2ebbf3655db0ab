import { createContext, useContext, useImperativeHandle, useRef } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import type { SlidingHandle, SlidingViewProps } from "./sliding";

/** Milliseconds that the system takes for an animated scroll. */
const DURATION = 300;
/** The longest way that is left to scroll under a held arrow key; otherwise the focus would leave the screen. */
const LONGEST_HELD = 150;

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  // A focused cell may grow beyond its row.
  row: { overflow: "visible" },
});

const ColumnContext = createContext(false);

/**
 * Moves its content in a scroll view, since Apple TV's system reaches what is off the screen only there. It never
 * scrolls by itself.
 */
export function SlidingView(props: SlidingViewProps) {
  const isInColumn = useContext(ColumnContext);
  if (props.horizontal) return <ScrolledView {...props} />;
  // The outer column moves the inner ones.
  if (isInColumn) return <StillView {...props} />;
  return (
    <ColumnContext value>
      <ScrolledView {...props} />
    </ColumnContext>
  );
}

function StillView({ ref, style, onResize, children }: SlidingViewProps) {
  const view = useRef<View>(null);
  useImperativeHandle(
    ref,
    (): SlidingHandle => ({
      get view() {
        return view.current;
      },
      slideTo() {},
    }),
    [],
  );
  return (
    <View onLayout={onResize} ref={view} style={style}>
      {children}
    </View>
  );
}

function ScrolledView({ ref, horizontal, isRTL, style, onResize, children }: SlidingViewProps) {
  const scroll = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const last = useRef({ target: 0, time: Number.NEGATIVE_INFINITY });
  useImperativeHandle(ref, (): SlidingHandle => {
    const scrollTo = (offset: number, animated: boolean) => {
      // The row above a column's focused one is as near to it as the menu. One point lower, the row is nearer.
      if (!horizontal) return scroll.current?.scrollTo({ y: Math.max(0, offset - 1), animated });
      const visible = scroll.current?.getNativeScrollRef()?.offsetWidth ?? 0;
      const room = (content.current?.offsetWidth ?? 0) - visible;
      // From right to left, the toolkit would push a row away that is shorter than its frame.
      if (isRTL && room <= 0) return;
      // The focus leaves a scroll view only at its very end, and measured lengths are rounded.
      const place = offset <= 0 ? -1 : offset >= room ? room + 1 : offset;
      scroll.current?.scrollTo({ x: isRTL ? room - place : place, animated });
    };
    return {
      get view() {
        return content.current;
      },
      slideTo(target, animated) {
        const { target: from, time } = last.current;
        const now = performance.now();
        const way = target - from;
        last.current = { target, time: animated ? now : Number.NEGATIVE_INFINITY };
        if (animated && now - time < DURATION && Math.abs(way) > LONGEST_HELD) {
          scrollTo(target - Math.sign(way) * LONGEST_HELD, false);
        }
        scrollTo(target, animated);
      },
    };
  }, [horizontal, isRTL]);
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      horizontal={horizontal}
      ref={scroll}
      scrollEnabled={false}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      style={horizontal && styles.row}
    >
      <View onLayout={onResize} ref={content} style={style}>
        {children}
      </View>
    </ScrollView>
  );
}
