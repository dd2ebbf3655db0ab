import type { TextStyle } from "react-native";

const OPPOSITE: Partial<Record<string, "left" | "right">> = { left: "right", right: "left" };

/** A page takes "left" literally; a native text reads it as the side where reading starts. */
export function mirrorTextSide(style: TextStyle | undefined, isRTL: boolean) {
  const side = isRTL ? OPPOSITE[style?.textAlign ?? ""] : undefined;
  return side ? { ...style, textAlign: side } : style;
}
