/*
 * Shrinks a text to its frame by measuring it in the page after each render and before painting.
 */
import { useLayoutEffect, useRef } from "react";
import { StyleSheet, Text, type TextProps } from "react-native";
import { insideFrame } from "./insideFrame";

function fit(text: HTMLElement, fontSize: number, minimumScale: number): void {
  // The full size is restored first, or the text would be measured at its previously reduced size.
  text.style.fontSize = `${fontSize}px`;
  text.style.whiteSpace = "nowrap";
  const { clientWidth, scrollWidth } = text;
  if (scrollWidth <= clientWidth) return;
  // A text 400 wide in a frame of 200 gives 0.5, so 40px becomes 20px; with a minimum of 0.7 it
  // becomes 28px and wraps.
  const scale = clientWidth / scrollWidth;
  text.style.fontSize = `${Math.floor(fontSize * Math.max(scale, minimumScale))}px`;
  if (scale < minimumScale) text.style.whiteSpace = "normal";
}

/** Long addresses have no blanks where a line could end. */
const BREAKS: object = { wordBreak: "break-all" };

/** A page does not shrink texts by itself. */
export function FittingText({ style, minimumFontScale = 0, ...props }: TextProps) {
  const text = useRef<Text>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  useLayoutEffect(() => {
    if (text.current instanceof HTMLElement) fit(text.current, fontSize, minimumFontScale);
  });
  return <Text {...props} numberOfLines={1} ref={text} style={[insideFrame(), BREAKS, style]} />;
}
