/*
 * Keeps a vertical and a horizontal offset in state and hands its children the styles that shift
 * them by a CSS transform. A move, whether from the children or from the updater given to the
 * parent, goes through `moveOffsets`, which derives the next offsets and styles from the current
 * ones. The updater also passes an anchor offset to the screen's layout context before it moves
 * the content.
 */
import type { RiverOffsetUpdater } from "@sunvale/foundation/contexts/sharedContexts";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import {
  type CSSProperties,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from "react";
import { ScreenLayoutContext } from "../screenLayoutContext";

type Direction = Parameters<RiverOffsetUpdater>[0];

interface Offsets {
  verticalOffset: number;
  horizontalOffset: number;
  styles: CSSProperties;
}

interface Way {
  baseStyles: CSSProperties;
  transitionDelay: number;
  easing: string;
}

const translate = (x: number, y: number) => `translate3d(${x}px, ${y}px, 0)`;

export const startOffsets = (baseStyles: CSSProperties, start: number): Offsets => ({
  verticalOffset: start,
  horizontalOffset: 0,
  styles: { ...baseStyles, transform: translate(0, start) },
});

/** The next offsets of content that moves as a whole. */
export function moveOffsets(
  current: Offsets,
  { transitionDelay, easing }: Omit<Way, "baseStyles">,
  { direction, offset, animated = true, relative = true }: Move,
): Offsets {
  // An axis that the move does not name keeps its offset when relative, and returns to 0
  // otherwise.
  const along = (axis: Direction, from: number) =>
    (relative ? from : 0) + (direction === axis || direction === "both" ? offset : 0);
  const verticalOffset = along("vertical", current.verticalOffset);
  const horizontalOffset = along("horizontal", current.horizontalOffset);
  return {
    verticalOffset,
    horizontalOffset,
    styles: {
      ...current.styles,
      transition: `${animated ? "all" : "none"} ${transitionDelay}ms ${easing}`,
      transform: translate(horizontalOffset, verticalOffset),
    },
  };
}

/**
 * Only these two properties differ between moves; the base styles are carried along unchanged.
 */
const looksAlike = (one: CSSProperties, other: CSSProperties) =>
  one.transform === other.transform && one.transition === other.transition;

interface Move {
  direction: Direction;
  offset: number;
  animated?: boolean;
  /** Whether the offset is counted from the current position. */
  relative?: boolean;
}

interface VariableOffsetContainerProps extends Way {
  initialVerticalOffset?: unknown;
  /** Receives the function that moves the content, for components inside it. */
  saveUpdaterFunction: (update: RiverOffsetUpdater) => void;
  children: (styles: CSSProperties, move: (move: Move) => void) => ReactNode;
}

/** Lets the page move the content, which is neither drawn nor laid out again for it. */
export function VariableOffsetContainer({
  initialVerticalOffset,
  saveUpdaterFunction,
  children,
  ...way
}: VariableOffsetContainerProps) {
  // `way` is a new object on each render, so the callback below depends on these two values
  // instead.
  const { transitionDelay, easing } = way;
  const { updateAnchorOffset } = useContext(ScreenLayoutContext);
  // Read on the first render only: later base styles or initial offsets do not change the state.
  const [offsets, setOffsets] = useState(() =>
    startOffsets(way.baseStyles, toNumberWithDefaultZero(initialVerticalOffset)),
  );
  // The updater form reads the latest state, so two moves before a render add up instead of
  // starting from the same offset. Returning `current` itself lets React skip the update.
  const move = useCallback(
    (next: Move) =>
      setOffsets((current) => {
        const moved = moveOffsets(current, { transitionDelay, easing }, next);
        // A key along a row asks for the position that the screen has already.
        return looksAlike(current.styles, moved.styles) ? current : moved;
      }),
    [transitionDelay, easing],
  );
  const update = useMemo<RiverOffsetUpdater>(
    () => (direction, offset, anchorOffset) => {
      updateAnchorOffset(anchorOffset);
      move({ direction, offset });
    },
    [updateAnchorOffset, move],
  );
  // Runs after the commit, and again when the updater changes, so the parent holds one with the
  // current delay and easing.
  useEffect(() => saveUpdaterFunction(update), [saveUpdaterFunction, update]);
  return children(offsets.styles, move);
}
