import { RiverOffsetContext } from "@sunvale/foundation/contexts/sharedContexts";
import { afterNextFrame } from "@sunvale/foundation/events/afterNextFrame";
import { useContext, useImperativeHandle, useRef } from "react";
import { flushSync } from "react-dom";
import { View } from "react-native";
import type { SlidingViewProps } from "../../focus/track/sliding";
import { useResize } from "../../focus/track/useResize";
import { VariableOffsetContainer } from "./VariableOffsetContainer";

const EASING = "cubic-bezier(0, 1, 0.5, 1)";
const DURATION = 400;
const FRAME = 1000 / 60;
/** As high as a television's layout. */
const BASE = { minHeight: 1080 };
/** Rows are much wider than the screen. Unless the moving content is cut off, the page makes a layer for each row. */
const CUT_OFF = { contain: "paint" };

type Move = Parameters<Parameters<typeof VariableOffsetContainer>[0]["children"]>[1];

/** The components of a web television's screen, in the one element that the page moves. */
export function RiverDrum({ ref, style, onResize, children }: SlidingViewProps) {
  const { setRiverOffsetUpdater } = useContext(RiverOffsetContext.baseContext);
  const content = useRef<View>(null);
  const mover = useRef<Move>(null);
  useImperativeHandle(ref, () => {
    let target = 0;
    let waitsSince: number | undefined;
    const move = (animated: boolean) => {
      waitsSince = undefined;
      mover.current?.({ direction: "vertical", offset: -target, animated, relative: false });
    };
    return {
      get view() {
        return content.current;
      },
      slideTo(offset, animated) {
        target = offset;
        const now = performance.now();
        // Waits one frame, so that the viewer first sees the focus move. A held arrow key does not wait.
        if (!animated || now - (waitsSince ?? now) > FRAME) return move(animated);
        if (waitsSince === undefined) afterNextFrame(() => waitsSince !== undefined && move(true));
        waitsSince ??= now;
      },
    };
  }, []);
  // The page paints right after it reports a new size, so the drum has to move before that.
  useResize(content, onResize && (() => flushSync(onResize)));

  return (
    <VariableOffsetContainer
      baseStyles={BASE}
      easing={EASING}
      saveUpdaterFunction={setRiverOffsetUpdater}
      transitionDelay={DURATION}
    >
      {(styles, move) => {
        mover.current = move;
        return (
          <div id="riverDrum" style={styles}>
            <div style={CUT_OFF}>
              <View ref={content} style={style}>
                {children}
              </View>
            </div>
          </div>
        );
      }}
    </VariableOffsetContainer>
  );
}
