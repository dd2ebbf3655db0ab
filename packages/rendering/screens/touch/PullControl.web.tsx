import { useLatest } from "@sunvale/host/useLatest";
import { type CSSProperties, useEffect, useRef } from "react";
import { ActivityIndicator, type RefreshControlProps, Text } from "react-native";

/** The longest way of the control, in points; a release at its end refreshes the list. */
const REACH = 72;
/** The control follows more slowly than the thumb. */
const RESISTANCE = 0.5;

const FRAME: CSSProperties = { position: "sticky", top: 0, height: 0, zIndex: 1 };
const CONTROL: CSSProperties = {
  position: "absolute",
  bottom: 0,
  left: 0,
  right: 0,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  gap: 4,
  pointerEvents: "none",
  opacity: 0,
};
const DISC: CSSProperties = {
  display: "flex",
  padding: 8,
  borderRadius: "50%",
  boxShadow: "0 1px 4px rgba(0, 0, 0, 0.4)",
};

/** Reports how far a list is pulled down from its top, and how far it was when the thumb was lifted. */
function followPull(
  list: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
): () => void {
  let start: Touch | undefined;
  let distance = 0;
  const move = ({ touches: [touch] }: TouchEvent) => {
    if (!touch || !start) return;
    const down = touch.clientY - start.clientY;
    const isSideways = distance === 0 && Math.abs(touch.clientX - start.clientX) > down;
    if (isSideways || list.scrollTop > 0) return end();
    distance = Math.min(REACH, Math.max(0, down * RESISTANCE));
    onPull(distance);
  };
  const end = () => {
    list.removeEventListener("touchmove", move);
    if (distance > 0) onRelease(distance);
    distance = 0;
  };
  const begin = ({ touches }: TouchEvent) => {
    if (list.scrollTop > 0 || touches.length > 1) return;
    start = touches[0];
    list.addEventListener("touchmove", move, { passive: true });
  };
  list.addEventListener("touchstart", begin, { passive: true });
  list.addEventListener("touchend", end);
  list.addEventListener("touchcancel", end);
  return () => {
    end();
    list.removeEventListener("touchstart", begin);
    list.removeEventListener("touchend", end);
    list.removeEventListener("touchcancel", end);
  };
}

/**
 * Pages have no control of their own for this. It lies in the scrolling content, and moves without being drawn again.
 */
export function PullControl({
  refreshing,
  onRefresh,
  colors,
  progressBackgroundColor,
  size,
  title,
  titleColor,
}: RefreshControlProps) {
  const frame = useRef<HTMLDivElement>(null);
  const control = useRef<HTMLDivElement>(null);
  const latest = useLatest({ refreshing, onRefresh });

  useEffect(() => {
    const list = frame.current?.parentElement;
    const { current: view } = control;
    if (!list || !view) return;
    // Otherwise the browser would reload the whole page.
    list.style.overscrollBehaviorY = "contain";
    return followPull(
      list,
      (distance) => {
        if (!latest.current.refreshing) place(view, distance, false);
      },
      (distance) => {
        if (latest.current.refreshing) return;
        place(view, 0, true);
        if (distance === REACH) latest.current.onRefresh?.();
      },
    );
  }, []);
  useEffect(() => {
    if (control.current) place(control.current, refreshing ? REACH : 0, true);
  }, [refreshing]);

  return (
    <div ref={frame} style={FRAME}>
      <div ref={control} style={CONTROL}>
        <div style={{ ...DISC, background: String(progressBackgroundColor) }}>
          <ActivityIndicator
            animating={refreshing}
            color={colors?.[0]}
            hidesWhenStopped={false}
            size={size === "large" ? 32 : 24}
          />
        </div>
        {title && <Text style={{ color: titleColor, fontSize: 12 }}>{title}</Text>}
      </div>
    </div>
  );
}

function place(view: HTMLElement, distance: number, isRolling: boolean): void {
  view.style.transition = isRolling ? "transform 0.2s, opacity 0.2s" : "none";
  view.style.transform = `translateY(${distance}px)`;
  view.style.opacity = String(distance / REACH);
}
