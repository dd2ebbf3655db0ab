import { type CSSProperties, useEffect, useRef } from "react";
import { ActivityIndicator, type RefreshControlProps, Text } from "react-native";

/** How far the control comes down, in points; letting go there refreshes. */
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

/** Tells how far a list that stands at its top is pulled down, and how far it was when the thumb let go. */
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

/** A page has no control for this. It is part of what scrolls, and moves without being drawn again. */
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
  const latest = useRef({ refreshing, onRefresh });
  latest.current = { refreshing, onRefresh };

  useEffect(() => {
    const list = frame.current?.parentElement;
    const { current: view } = control;
    if (!list || !view) return;
    // Else the browser would load the whole page again.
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
