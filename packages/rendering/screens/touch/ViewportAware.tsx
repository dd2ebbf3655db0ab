import { useLatest } from "@sunvale/host/useLatest";
import { cloneElement, type ReactElement, type Ref, useCallback, useEffect, useRef } from "react";
import type { View } from "react-native";
import {
  isInViewport,
  isNode,
  useViewportEventsContext,
  type ViewportEvent,
  type ViewportEvents,
} from "./viewportEvents";

/** Milliseconds after which a view that has moved to another list measures itself, when that list is laid out. */
const SETTLING_TIME = 50;

interface Position {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface ViewportAwareProps {
  preTriggerRatio?: number;
  onViewportEnter?: () => void;
  onViewportLeave?: () => void;
  children: ReactElement<{ ref?: Ref<View> }>;
  /** The view to follow in place of the child. */
  ref?: { current: View | null };
}

export const isVisible = (
  event: ViewportEvent,
  { x, y, width, height }: Position,
  preTriggerRatio?: number,
) =>
  isInViewport(event.offsetY, event.height, y, height, preTriggerRatio) &&
  isInViewport(event.offsetX, event.width, x, width, preTriggerRatio);

/**
 * Reports when its child enters the visible area of the surrounding list, and when it leaves. It is for components from
 * outside that work only while the viewer sees them.
 */
export function ViewportAware({ children, ref, ...props }: ViewportAwareProps) {
  const events = useViewportEventsContext();
  const own = useRef<View>(null);
  const latest = useLatest(props);
  const seen = useRef<{
    position?: Position;
    inViewport: boolean;
    last?: ViewportEvent;
    hub?: ViewportEvents;
  }>({
    inViewport: false,
  });

  useEffect(() => {
    if (!events) return;
    const state = seen.current;
    const settle = (event: ViewportEvent, position: Position) => {
      const { preTriggerRatio, onViewportEnter, onViewportLeave } = latest.current;
      const inViewport = isVisible(event, position, preTriggerRatio);
      const has = state.inViewport;
      Object.assign(state, { position, inViewport });
      if (inViewport && !has) onViewportEnter?.();
      if (!inViewport && has) onViewportLeave?.();
    };
    const follow = (event: ViewportEvent) => {
      state.last = event;
      const view = ref?.current ?? own.current;
      if (!view) return;
      if (state.position && !event.shouldMeasureLayout) return settle(event, state.position);
      if (!isNode(event.parentHandle)) return;
      view.measureLayout(
        event.parentHandle,
        (x, y, width, height) => settle(event, { x, y, width, height }),
        () => {},
      );
    };
    const movedWith = state.hub && state.hub !== events ? state.last : undefined;
    state.hub = events;
    const timer = movedWith && setTimeout(() => follow(movedWith), SETTLING_TIME);
    events.addListener(follow);
    return () => {
      clearTimeout(timer);
      events.removeListener(follow);
    };
  }, [events, ref]);

  // The child's own reference still has to be set.
  const inner = children.props.ref;
  const attach = useCallback(
    (view: View | null) => {
      own.current = view;
      if (typeof inner === "function") return inner(view);
      if (inner) inner.current = view;
    },
    [inner],
  );
  return cloneElement(children, { ref: attach });
}
