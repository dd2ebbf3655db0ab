import type { TextStyle } from "react-native";

const OPPOSITE: Partial<Record<string, "left" | "right">> = { left: "right", right: "left" };

/**
 * A page takes "left" literally, where a native text reads it as the side where reading starts. There stands
 * also a text in Latin letters, which itself still runs, and is cut off, as such letters do.
 */
export function toReadingSide(style: TextStyle | undefined, isRTL: boolean) {
  if (!isRTL) return { style };
  const { textAlign = "left" } = style ?? {};
  return {
    dir: "rtl",
    style: { ...style, textAlign: OPPOSITE[textAlign] ?? textAlign, unicodeBidi: "plaintext" },
  };
}

/** A page would cut a text in Latin letters alone off at its beginning. */
export const startsWhereLanguageDoes = (text: string) =>
  /[\p{Script=Hebrew}\p{Script=Arabic}]/u.test(text);
