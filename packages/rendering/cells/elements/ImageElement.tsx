import { useNetworkReturn } from "@sunvale/foundation/network/connection";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { pauseAfter } from "@sunvale/foundation/pipes/useFeedRetry";
import { useEffect } from "react";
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

/** After that a picture is probably missing for good. */
const MOST_RETRIES = 6;

interface RetryProps {
  failures: number;
  /** Continues to count the failures from this number. */
  retry: (failures: number) => void;
}

/** Loads a failed picture again: a few times after growing pauses, and whenever the network returns. */
function Retry({ failures, retry }: RetryProps) {
  useNetworkReturn(() => retry(0));
  useEffect(() => {
    if (failures > MOST_RETRIES) return;
    const timer = setTimeout(retry, pauseAfter(failures), failures);
    return () => clearTimeout(timer);
  }, [failures, retry]);
  return null;
}

function Picture({ uri, style, placeholderImage, applyMaxSize, ...others }: PictureProps) {
  const { source, failures, hasFailed, onError, retry } = useImageSourceWithDefault(
    uri ?? "",
    placeholderImage ?? "",
    applyMaxSize === true ? maxSizeOf(style) : {},
  );
  return (
    <>
      {isValidSource(source) ? (
        <ImageView
          {...others}
          fallback={hasFailed}
          onError={onError}
          source={source}
          style={style}
        />
      ) : (
        <View style={style} />
      )}
      {hasFailed && <Retry failures={failures} retry={retry} />}
    </>
  );
}

type ActionPictureProps = PictureProps & Parameters<typeof useImageSource>[0];

const ActionPicture = ({ entry, otherProps, ...props }: ActionPictureProps) => (
  <Picture {...props} uri={useImageSource({ uri: props.uri, entry, otherProps })} />
);

/** A picture from the entry or from an action plugin. Only the latter can change while it is shown. */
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
