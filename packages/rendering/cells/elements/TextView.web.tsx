import type { TextProps, TextStyle } from "react-native";
import { StyleSheet, unstable_createElement, useLocaleContext } from "react-native-web";

/** Styles of a page that native styles do not have. */
const looks: Record<"text$raw" | "oneLine" | "severalLines", object> = {
  text$raw: {
    backgroundColor: "transparent",
    borderStyle: "solid",
    borderWidth: 0,
    boxSizing: "border-box",
    color: "black",
    display: "inline",
    flexShrink: 0,
    fontFamily: "System",
    fontSize: 14,
    margin: 0,
    minHeight: 0,
    minWidth: 0,
    padding: 0,
    position: "relative",
    textAlign: "start",
    whiteSpace: "pre-wrap",
    wordWrap: "break-word",
  },
  oneLine: {
    maxWidth: "100%",
    overflow: "hidden",
    textOverflow: "ellipsis",
    whiteSpace: "nowrap",
    wordWrap: "normal",
  },
  severalLines: {
    display: "-webkit-box",
    maxWidth: "100%",
    // Older televisions only support the slower value.
    overflow: StyleSheet.firstThatWorks("clip", "hidden"),
    textOverflow: "ellipsis",
    WebkitBoxOrient: "vertical",
  },
};
const styles = StyleSheet.create(looks);

/** Browsers show a part of the next line in the padding below a text that is cut off, but not in a border. */
const borderBelow = ({ paddingBottom }: TextStyle) =>
  paddingBottom
    ? {
        paddingBottom: 0,
        borderBottomWidth: paddingBottom,
        borderBottomColor: "transparent",
      }
    : undefined;

/** A simple element for the texts of cells, which are neither pressed nor measured. */
export function TextView({
  numberOfLines = 0,
  style,
  dir = "auto",
  ...props
}: TextProps & { dir?: string }) {
  const { direction } = useLocaleContext();
  const lines = numberOfLines === 1 ? styles.oneLine : numberOfLines > 1 && styles.severalLines;
  const limit = numberOfLines > 1 && { WebkitLineClamp: numberOfLines };
  const end = numberOfLines > 1 && borderBelow(StyleSheet.flatten(style) ?? {});
  return unstable_createElement(
    "div",
    { ...props, dir, style: [styles.text$raw, limit, lines, style, end] },
    { writingDirection: direction },
  );
}
