import type { TextStyle } from "react-native";

const OPPOSITE: Partial<Record<string, "left" | "right">> = { left: "right", right: "left" };

/**
 * In a page "left" is always the left, while in native texts it is the side where reading starts. In a right-to-left
 * language, a text in Latin letters is aligned to the right as well, but still runs, and is cut off, from left to
 * right. Letters that the named font lacks, such as Hebrew ones, come from another font, which needs the weight.
 */
export function toReadingSide(style: TextStyle | undefined, isRTL: boolean) {
  if (!isRTL) return { style };
  const { textAlign = "left", fontFamily } = style ?? {};
  return {
    dir: "rtl",
    style: {
      ...style,
      ...(fontFamily?.endsWith("-Bold") && { fontWeight: "bold" as const }),
      textAlign: OPPOSITE[textAlign] ?? textAlign,
      unicodeBidi: "plaintext",
    },
  };
}

/** A page would cut off the beginning of a marked text that has only Latin letters. */
export const startsWhereLanguageDoes = (text: string) =>
  /[\p{Script=Hebrew}\p{Script=Arabic}]/u.test(text);
