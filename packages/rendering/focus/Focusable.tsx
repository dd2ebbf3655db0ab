import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { type ReactNode, type Ref, useImperativeHandle, useMemo, useRef, useState } from "react";
import type { StyleProp, ViewStyle } from "react-native";
import type { FocusElement, FocusNeighbours } from "../model";
import { focusManager } from "./focusManager";
import { type FocusHandlers, Touchable } from "./Touchable";

type FocusRef = Ref<FocusElement> | undefined;

export interface FocusableProps extends FocusHandlers, FocusNeighbours {
  id: string;
  ref?: FocusRef;
  disableFocus?: boolean;
  blockFocus?: boolean;
  /**
   * The element only holds others and does not show the focus. Keys lead here only while something inside can take
   * it.
   */
  isArea?: boolean;
  /** On Apple TV, the focus that comes from outside enters this element before its neighbours. */
  preferredFocus?: boolean;
  /** The element's place among its neighbours, on devices where it is a view of its own, such as Apple TV. */
  frameStyle?: StyleProp<ViewStyle>;
  /** Draws the content, with or without the focus. The neighbours are those on the screen, not in reading order. */
  children: (focused: boolean, parentFocus: FocusNeighbours, ref: FocusRef) => ReactNode;
}

/** Every element that can have the focus on a television is a `Focusable`. */
export const Focusable = (props: FocusableProps) => (
  <DirectedFocusable {...props} isRTL={useIsRTL()} />
);

/** For callers that draw many elements and know the reading direction already. */
export function DirectedFocusable({
  isRTL,
  ref,
  id,
  disableFocus,
  blockFocus,
  isArea,
  preferredFocus,
  frameStyle,
  nextFocusUp,
  nextFocusDown,
  nextFocusLeft: before,
  nextFocusRight: after,
  children,
  ...handlers
}: FocusableProps & { isRTL: boolean }) {
  if (!id) console.error("Focusable: Id parameter is required!");
  if (!ref) console.error("Focusable: Setting ref on focusable component is required");

  const touchable = useRef<Touchable>(null);
  useImperativeHandle<FocusElement | null, FocusElement | null>(ref, () => touchable.current, []);

  const [isFocused, setIsFocused] = useState(false);
  const latest = useRef(false);
  /** An element that passes the focus on at once is not drawn again for it. */
  const follow = (element: FocusElement) => {
    const value = focusManager.focused === element;
    if (value !== latest.current) setIsFocused(value);
    latest.current = value;
  };

  const [nextFocusLeft, nextFocusRight] = isRTL ? [after, before] : [before, after];
  const neighbours = useMemo(
    () => ({ nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight }),
    [nextFocusUp, nextFocusDown, nextFocusLeft, nextFocusRight],
  );
  return (
    <Touchable
      {...neighbours}
      blockFocus={blockFocus}
      disableFocus={disableFocus}
      frameStyle={frameStyle}
      id={id}
      isArea={isArea}
      onAttach={follow}
      onBlur={(element, options) => {
        follow(element);
        handlers.onBlur?.(element, options);
      }}
      onFocus={(element, options) => {
        follow(element);
        handlers.onFocus?.(element, options);
      }}
      onLongPress={handlers.onLongPress}
      onPress={handlers.onPress}
      onPressIn={handlers.onPressIn}
      onPressOut={handlers.onPressOut}
      preferredFocus={preferredFocus}
      ref={touchable}
    >
      {children(isFocused, neighbours, ref)}
    </Touchable>
  );
}
