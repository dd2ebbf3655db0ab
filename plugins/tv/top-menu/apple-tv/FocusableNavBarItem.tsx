/*
 * Makes a menu item focusable: Focusable takes the id and the handlers, and its child function
 * passes the focus state on so that the content can redraw.
 */
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import type { FocusElement } from "@sunvale/rendering/model";
import { type ReactNode, useRef } from "react";
import { View } from "react-native";

/** Extends the item upwards, so that the system also finds it from above. */
const REACH = { marginTop: -150, paddingTop: 150 };

interface FocusableNavBarItemProps {
  id: string;
  testID: string;
  preferredFocus: boolean;
  onFocus: () => void;
  onBlur: () => void;
  onPress: () => void;
  children: (focused: boolean) => ReactNode;
}

/**
 * testID is taken out of the props because it belongs on the inner View; the rest goes to
 * Focusable.
 */
export function FocusableNavBarItem({ testID, children, ...props }: FocusableNavBarItemProps) {
  return (
    <Focusable {...props} frameStyle={REACH} ref={useRef<FocusElement>(null)}>
      {(isFocused) => <View testID={testID}>{children(isFocused)}</View>}
    </Focusable>
  );
}
