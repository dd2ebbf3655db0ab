import type { ComponentPropsWithRef } from "react";
import { StyleSheet, type View } from "react-native";
import { unstable_createElement, useLocaleContext } from "react-native-web";

/**
 * "$raw" gives these styles the lowest priority, as the toolkit does for its own views. Otherwise a box with "flex"
 * would not shrink.
 */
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

/** A simple element for the parts of cells: a screen has hundreds of them, and none is pressed or measured. */
export function Box({ style, ...props }: ComponentPropsWithRef<typeof View>) {
  const { direction } = useLocaleContext();
  return unstable_createElement(
    "div",
    { ...props, style: [styles.box$raw, style] },
    { writingDirection: direction },
  );
}
