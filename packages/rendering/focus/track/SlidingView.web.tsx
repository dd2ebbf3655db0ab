import { useImperativeHandle, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { SlidingViewProps } from "./sliding";
import { useResize } from "./useResize";

/** The space above and below a row into which its focused cell may grow. */
const ROOM = 40;

const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 0,
    paddingVertical: ROOM,
    marginVertical: -ROOM,
  },
});

/**
 * Scrolls the content instead of transforming it: for each transform the page would paint the content again and sort
 * its layers anew.
 */
export function SlidingView(props: SlidingViewProps) {
  const { ref, horizontal, isRTL, style, onResize, children } = props;
  const view = useRef<View>(null);
  const stay = useRef(() => {});
  const lastTarget = useRef(0);
  useImperativeHandle(
    ref,
    () => ({
      get view() {
        return view.current;
      },
      slideTo(offset, animated) {
        const content: unknown = view.current;
        const frame = content instanceof HTMLElement && content.parentElement;
        if (!frame) return;
        // Content that never moved may reach beyond the frame; after a move the frame has to cut it off. The browser must
        // not scroll it by itself when something in it grows.
        if (!frame.style.overflowAnchor) {
          Object.assign(frame.style, { overflow: "hidden", overflowAnchor: "none" });
        }
        if (!horizontal) {
          // Rows reach beyond the frame on the side where reading ends. In a frame that reads from right to left, a
          // row that grows would change the scroll position.
          frame.style.direction = "ltr";
          content.style.direction = isRTL ? "rtl" : "ltr";
        }
        const [side, place, length] = horizontal
          ? (["left", "scrollLeft", frame.clientWidth] as const)
          : (["top", "scrollTop", frame.clientHeight] as const);
        const target = horizontal && isRTL ? -offset : offset;
        const way = target - frame[place];
        // Under a held arrow key the smooth scrolling falls behind, and the focus would leave the screen. So longer
        // ways begin with a jump, and most of all those that begin while the last one is not over.
        const isBehind = Math.abs(lastTarget.current - frame[place]) > length / 50;
        const longest = length / (isBehind ? 10 : 3);
        lastTarget.current = target;
        if (Math.abs(way) > longest) frame[place] = target - Math.sign(way) * longest;
        frame.scrollTo({ [side]: target, behavior: animated ? "smooth" : "instant" });
        stay.current = () => frame.scrollTo({ [side]: target, behavior: "instant" });
      },
    }),
    [horizontal, isRTL],
  );

  // A row that reads from right to left scrolls from its end, which moves when the row grows.
  useResize(view, horizontal && isRTL ? () => stay.current() : onResize);

  const content = (
    <View ref={view} style={style}>
      {children}
    </View>
  );
  return horizontal ? <View style={styles.row}>{content}</View> : content;
}
