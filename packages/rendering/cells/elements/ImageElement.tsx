import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { type ImageStyle, View } from "react-native";
import { ImageView } from "./ImageView";
import { isValidSource, useImageSource, useImageSourceWithDefault } from "./imageSource";
import type { ImageViewProps } from "./imageViewProps";

interface PictureProps extends Omit<ImageViewProps, "source" | "style" | "fallback"> {
  uri?: string | null;
  style?: ImageStyle;
  placeholderImage?: string;
  /** Lets the host decode the picture no larger than it is drawn. */
  applyMaxSize?: unknown;
}

interface ImageElementProps extends PictureProps {
  /** An address, or an action plugin that has a picture for each state of the element. */
  source?: { context?: string; uri?: string };
  state?: string;
  entry?: FeedEntry;
}

function maxSizeOf({ width, height }: ImageStyle = {}) {
  const [maxWidth, maxHeight] = [Math.ceil(Number(width)), Math.ceil(Number(height))];
  const isSized = maxWidth > 0 && maxHeight > 0 && Number.isFinite(maxWidth + maxHeight);
  return isSized ? { maxWidth, maxHeight } : {};
}

function Picture({ uri, style, placeholderImage, applyMaxSize, ...others }: PictureProps) {
  const { source, hasFailed, onError } = useImageSourceWithDefault(
    uri ?? "",
    placeholderImage ?? "",
    applyMaxSize === true ? maxSizeOf(style) : {},
  );
  if (!isValidSource(source)) return <View style={style} />;
  return (
    <ImageView {...others} fallback={hasFailed} onError={onError} source={source} style={style} />
  );
}

type ActionPictureProps = PictureProps & Parameters<typeof useImageSource>[0];

const ActionPicture = ({ entry, otherProps, ...props }: ActionPictureProps) => (
  <Picture {...props} uri={useImageSource({ uri: props.uri, entry, otherProps })} />
);

/** A picture that the entry or an action plugin brings; only the latter is followed. */
export function ImageElement({ source, state, entry, ...props }: ImageElementProps) {
  const context = source?.context;
  if (!context || !state) return <Picture {...props} uri={props.uri || source?.uri} />;
  return (
    <ActionPicture
      {...props}
      entry={entry}
      otherProps={{ source: { ...source, context }, state }}
    />
  );
}
