import { useLayoutEffect, useRef } from "react";
import { StyleSheet, Text, type TextProps } from "react-native";
import { insideFrame } from "./insideFrame";

function fit(text: HTMLElement, fontSize: number): void {
  text.style.fontSize = `${fontSize}px`;
  const { clientWidth, scrollWidth } = text;
  if (scrollWidth <= clientWidth) return;
  text.style.fontSize = `${Math.floor((fontSize * clientWidth) / scrollWidth)}px`;
}

/** A page does not shrink texts by itself. */
export function FittingText({ style, ...props }: TextProps) {
  const text = useRef<Text>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  useLayoutEffect(() => {
    if (text.current instanceof HTMLElement) fit(text.current, fontSize);
  });
  return <Text {...props} numberOfLines={1} ref={text} style={[insideFrame(), style]} />;
}
