import type { MouseEvent } from "react";
import { View } from "react-native";
import type { ClickAreaProps } from "./clicks";

/** Receives clicks on televisions that have a pointer; the remote's keys do not reach it. */
export function ClickArea({ onClick, style, children }: ClickAreaProps) {
  const report = (event: MouseEvent<HTMLElement>) => {
    event.stopPropagation();
    const { left, width } = event.currentTarget.getBoundingClientRect();
    onClick({ share: (event.clientX - left) / width, isPrimary: event.button === 0 });
  };
  const listeners: object = { onClick: report, onAuxClick: report };
  return (
    <View {...listeners} style={style}>
      {children}
    </View>
  );
}
