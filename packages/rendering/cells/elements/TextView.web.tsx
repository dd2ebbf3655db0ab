import type { TextProps } from "react-native";
import { StyleSheet, unstable_createElement, useLocaleContext } from "react-native-web";

/** A page's own words, which native styles do not know. */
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
    // Older televisions know only the costlier way.
    overflow: StyleSheet.firstThatWorks("clip", "hidden"),
    textOverflow: "ellipsis",
    WebkitBoxOrient: "vertical",
  },
};
const styles = StyleSheet.create(looks);

/** A text of a cell: it is neither pressed nor measured, and nothing follows it once it is drawn. */
export function TextView({
  numberOfLines = 0,
  style,
  dir = "auto",
  ...props
}: TextProps & { dir?: string }) {
  const { direction } = useLocaleContext();
  const lines = numberOfLines === 1 ? styles.oneLine : numberOfLines > 1 && styles.severalLines;
  const limit = numberOfLines > 1 && { WebkitLineClamp: numberOfLines };
  return unstable_createElement(
    "div",
    { ...props, dir, style: [styles.text$raw, limit, lines, style] },
    { writingDirection: direction },
  );
}
