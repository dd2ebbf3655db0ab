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

/**
 * A browser goes on with the request for a picture that has left the page. The next screen would have to wait for it,
 * without end if the service never answers.
 */
const stopLoadingWhenGone = (image: HTMLImageElement) => () => {
  if (!image.complete) image.removeAttribute("src");
};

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
      ref: stopLoadingWhenGone,
      src: source.uri,
      style: [FITS[resizeMode], style],
      testID,
    };
    return unstable_createElement("img", props, { writingDirection: direction });
  },
);
