import { Focusable } from "@sunvale/rendering/focus/Focusable";
import type { FocusElement } from "@sunvale/rendering/model";
import { type ReactNode, useRef } from "react";
import { View } from "react-native";

/** The system finds an item also from above it. */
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

/** An item of the menu, as the system moves its focus there. */
export function FocusableNavBarItem({ testID, children, ...props }: FocusableNavBarItemProps) {
  return (
    <Focusable {...props} ref={useRef<FocusElement>(null)}>
      {(isFocused) => (
        <View style={REACH} testID={testID}>
          {children(isFocused)}
        </View>
      )}
    </Focusable>
  );
}
