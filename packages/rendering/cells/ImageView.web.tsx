/*
 * Draws a picture as a plain HTML img element on the web, turning React Native's resize modes into
 * values of the CSS property object-fit.
 */
import { memo } from "react";
import { unstable_createElement, useLocaleContext } from "react-native-web";
import type { ImageViewProps } from "./imageViewProps";

/**
 * CSS object-fit cannot tile a picture, so "repeat" fills the box as "cover" does; "stretch"
 * becomes "fill".
 */
const FITS = {
  cover: "cover",
  contain: "contain",
  stretch: "fill",
  center: "none",
  repeat: "cover",
  none: "none",
} as const;

/** A plain picture of the page: no state, no second drawing once it has loaded. */
export const ImageView = memo(
  ({
    source,
    style,
    resizeMode = "cover",
    onError,
    accessibilityLabel,
    testID,
  }: ImageViewProps) => {
    const { direction } = useLocaleContext();
    const props = {
      alt: accessibilityLabel ?? "",
      decoding: "async",
      draggable: false,
      onError,
      src: source.uri,
      style: [{ objectFit: FITS[resizeMode] }, style],
      testID,
    };
    return unstable_createElement("img", props, { writingDirection: direction });
  },
);
