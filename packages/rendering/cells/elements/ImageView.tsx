import { memo } from "react";
import { Image } from "react-native";
import type { ImageViewProps } from "./imageViewProps";

/** The platform's own picture view. A picture that changes with the focus must not fade in. */
export const ImageView = memo((props: ImageViewProps) => <Image {...props} fadeDuration={0} />);
