import { memo } from "react";
import { StyleSheet } from "react-native";
import { unstable_createElement, useLocaleContext } from "react-native-web";
import type { ImageViewProps } from "./imageViewProps";

const FITS = StyleSheet.create({
  cover: { objectFit: "cover" },
  contain: { objectFit: "contain" },
  stretch: { objectFit: "fill" },
  center: { objectFit: "none" },
  repeat: { objectFit: "cover" },
  none: { objectFit: "none" },
});

/** A plain picture element: it has no state, and is not drawn again when the picture has loaded. */
export const ImageView = memo(
  ({
    source,
    style,
    resizeMode = "cover",
    onError,
    onLoad,
    accessibilityLabel,
    testID,
  }: ImageViewProps) => {
    const { direction } = useLocaleContext();
    const props = {
      alt: accessibilityLabel ?? "",
      decoding: "async",
      draggable: false,
      onError,
      onLoad,
      src: source.uri,
      style: [FITS[resizeMode], style],
      testID,
    };
    return unstable_createElement("img", props, { writingDirection: direction });
  },
);
