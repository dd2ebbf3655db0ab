import type { FeedEntry } from "@sunvale/foundation/model";
import { useCallback, useState } from "react";
import { type ImageStyle, View } from "react-native";
import { ImageView } from "./ImageView";
import type { ImageViewProps } from "./imageViewProps";
import {
  type ImageSource,
  isValidSource,
  type SourceProps,
  useImageSourceWithDefault,
} from "./imageSource";

interface ImageElementProps
  extends Omit<ImageViewProps, "source" | "style" | "fallback">,
    SourceProps {
  uri?: string | null;
  entry?: FeedEntry;
  style?: ImageStyle;
  placeholderImage?: string;
  /** Lets the host decode the picture no larger than it is drawn. */
  applyMaxSize?: unknown;
}

function withMaxSize(source: ImageSource, style: ImageStyle | undefined): ImageSource {
  const [width, height] = [Number(style?.width), Number(style?.height)];
  const isSized = Number.isFinite(width) && width > 0 && Number.isFinite(height) && height > 0;
  return isSized
    ? { ...source, maxWidth: Math.ceil(width), maxHeight: Math.ceil(height) }
    : source;
}

export function ImageElement({
  uri,
  entry,
  style,
  placeholderImage,
  applyMaxSize,
  source: named,
  state,
  ...others
}: ImageElementProps) {
  // A reused cell shows another picture, which may well load.
  const [failedUri, setFailedUri] = useState<string | null>(null);
  const address = uri || named?.uri || "";
  const hasFailed = failedUri === address;
  const source = useImageSourceWithDefault({
    uri,
    entry,
    showDefault: hasFailed,
    placeholderImage,
    otherProps: { source: named, state },
  });
  const onError = useCallback(() => setFailedUri(address), [address]);
  if (!isValidSource(source)) return <View style={style} />;
  return (
    <ImageView
      {...others}
      fallback={hasFailed}
      onError={onError}
      source={applyMaxSize === true ? withMaxSize(source, style) : source}
      style={style}
    />
  );
}
