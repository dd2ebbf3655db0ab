import { isWeb } from "@sunvale/host/platform";
import type { MouseEvent } from "react";
import { View } from "react-native";
import { focusManager } from "./focusManager";
import { focusTrails } from "./focusTrails";
import type { PointerTargetProps } from "./pointerTargetProps";

/** Lets the pointer of browsers and of some remotes do what the arrows and Enter do. */
export function PointerTarget({ target, id, testID, children }: PointerTargetProps) {
  if (!isWeb()) return children;
  const takeFocus = () => {
    focusTrails.end();
    focusManager.setFocus(target?.current, { isPointed: true });
  };
  const listeners: object = {
    // What is drawn below a pointer at rest is entered, too, but must not take the focus for that.
    onMouseMove({ movementX, movementY }: MouseEvent) {
      const hasMoved = movementX !== 0 || movementY !== 0;
      if (hasMoved && focusManager.focused !== target?.current) takeFocus();
    },
    onClick(event: MouseEvent) {
      event.stopPropagation();
      takeFocus();
      const element = target?.current;
      element?.onPress(element);
    },
  };
  return (
    <View {...listeners} nativeID={id} testID={testID}>
      {children}
    </View>
  );
}
