import { useImperativeHandle, useLayoutEffect, useRef } from "react";
import { View } from "react-native";
import { SLIDE_MILLISECONDS, type SlidingViewProps } from "./sliding";

const TRANSITION = `transform ${SLIDE_MILLISECONDS}ms cubic-bezier(0.215, 0.61, 0.355, 1)`;

/** The page's compositor moves the content: no script runs while it does. */
export function SlidingView({ ref, horizontal, style, onResize, children }: SlidingViewProps) {
  const view = useRef<View>(null);
  useImperativeHandle(
    ref,
    () => ({
      get view() {
        return view.current;
      },
      slideTo(translation, animated) {
        const element: unknown = view.current;
        if (!(element instanceof HTMLElement)) return;
        // Content with a layer of its own is not painted again whenever it starts and stops.
        element.style.willChange = "transform";
        element.style.transition = animated ? TRANSITION : "none";
        element.style.transform = `translate${horizontal ? "X" : "Y"}(${translation}px)`;
      },
    }),
    [horizontal],
  );

  const latest = useRef(onResize);
  latest.current = onResize;
  const isWatched = onResize !== undefined;
  useLayoutEffect(() => {
    const element: unknown = view.current;
    if (!isWatched || !(element instanceof HTMLElement)) return;
    // The toolkit's own layout event comes a frame late.
    const observer = new ResizeObserver(() => latest.current?.());
    observer.observe(element);
    return () => observer.disconnect();
  }, [isWatched]);

  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
