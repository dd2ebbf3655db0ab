import { useImperativeHandle, useRef } from "react";
import { StyleSheet, View } from "react-native";
import type { SlidingViewProps } from "./sliding";
import { useResize } from "./useResize";

/** How far the focused cell of a row may stand out above and below it. */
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
 * The page scrolls the content itself: it neither paints it again nor sorts its layers anew for each move, as it
 * does for content that a transform moves.
 */
export function SlidingView(props: SlidingViewProps) {
  const { ref, horizontal, isRTL, style, onResize, children } = props;
  const view = useRef<View>(null);
  const stay = useRef(() => {});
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
        // Only what has moved is cut off at the frame.
        if (!frame.style.overflow) {
          Object.assign(frame.style, { overflow: "hidden", overflowAnchor: "none" });
        }
        if (!horizontal) {
          // Rows stand out to the side where reading ends, and the frame would follow one that grows meanwhile.
          frame.style.direction = "ltr";
          content.style.direction = isRTL ? "rtl" : "ltr";
        }
        const [side, place, length] = horizontal
          ? (["left", "scrollLeft", frame.clientWidth] as const)
          : (["top", "scrollTop", frame.clientHeight] as const);
        const target = horizontal && isRTL ? -offset : offset;
        const way = target - frame[place];
        const longest = length / 3;
        // The page's animation is no match for a held arrow: the focus would run off the screen.
        if (Math.abs(way) > longest) frame[place] = target - Math.sign(way) * longest;
        frame.scrollTo({ [side]: target, behavior: animated ? "smooth" : "instant" });
        stay.current = () => frame.scrollTo({ [side]: target, behavior: "instant" });
      },
    }),
    [horizontal, isRTL],
  );

  // The page slides a row from the side where reading ends, which moves away when the row gets longer.
  useResize(view, horizontal && isRTL ? () => stay.current() : onResize);

  const content = (
    <View ref={view} style={style}>
      {children}
    </View>
  );
  return horizontal ? <View style={styles.row}>{content}</View> : content;
}
