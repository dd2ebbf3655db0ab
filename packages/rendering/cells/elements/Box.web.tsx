import type { ComponentPropsWithRef } from "react";
import { StyleSheet, type View } from "react-native";
import { unstable_createElement, useLocaleContext } from "react-native-web";

/** "$raw" puts them below all others, as the toolkit does for its own views: else no box with "flex" would shrink. */
const styles = StyleSheet.create({
  box$raw: {
    alignItems: "stretch",
    borderStyle: "solid",
    borderWidth: 0,
    boxSizing: "border-box",
    display: "flex",
    flexBasis: "auto",
    flexDirection: "column",
    flexShrink: 0,
    minHeight: 0,
    minWidth: 0,
    position: "relative",
    zIndex: 0,
  },
});

/** A part of a cell: a screen has hundreds, and none of them is pressed or measured. */
export function Box({ style, ...props }: ComponentPropsWithRef<typeof View>) {
  const { direction } = useLocaleContext();
  return unstable_createElement(
    "div",
    { ...props, style: [styles.box$raw, style] },
    { writingDirection: direction },
  );
}
