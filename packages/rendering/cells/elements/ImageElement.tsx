import { createRetries, type Retry } from "@sunvale/foundation/network/retries";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useEffect, useRef } from "react";
import { type ImageStyle, View } from "react-native";
import { ImageView } from "./ImageView";
import {
  type ImageSourceOptions,
  isValidSource,
  type Recovery,
  useImageSource,
  useRetriedSource,
} from "./imageSource";
import type { ImageViewProps } from "./imageViewProps";

interface PictureProps extends Omit<ImageViewProps, "source" | "style"> {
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

/** They do not follow keys: a picture may be missing for good, and each key would request it again. */
const pictureRetries = createRetries();

/** Loads a failed picture again when its turn comes. */
function PictureRetry({ recovery, retry }: { recovery: Recovery; retry: () => void }) {
  const turn = useRef<Retry>(null);
  useEffect(() => {
    const joined = pictureRetries.join(retry);
    turn.current = joined;
    return joined.leave;
  }, [retry]);
  useEffect(() => {
    if (recovery === "failed") turn.current?.failed();
    if (recovery === "loaded") turn.current?.answered();
  }, [recovery]);
  return null;
}

function Picture({ uri, style, placeholderImage, applyMaxSize, ...others }: PictureProps) {
  const { source, recovery, retry, ...events } = useRetriedSource(
    uri ?? "",
    placeholderImage ?? "",
    applyMaxSize === true ? maxSizeOf(style) : {},
  );
  return (
    <>
      {isValidSource(source) ? (
        <ImageView {...others} {...events} source={source} style={style} />
      ) : (
        <View style={style} />
      )}
      {recovery && <PictureRetry recovery={recovery} retry={retry} />}
    </>
  );
}

type ActionPictureProps = PictureProps & ImageSourceOptions;

const ActionPicture = ({ entry, otherProps, ...props }: ActionPictureProps) => (
  <Picture {...props} uri={useImageSource({ uri: props.uri, entry, otherProps })?.uri} />
);

/** A picture from the entry or from an action plugin. Only the latter can change while it is shown. */
export function ImageElement({ source, state, entry, ...props }: ImageElementProps) {
  if (!source?.context || !state) return <Picture {...props} uri={props.uri || source?.uri} />;
  return <ActionPicture {...props} entry={entry} otherProps={{ source, state }} />;
}
