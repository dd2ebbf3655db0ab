import { memo } from "react";
import { Image } from "react-native";
import type { ImageViewProps } from "./imageViewProps";

/** The platform's own picture view. A picture that changes with the focus must not fade in by itself. */
export const ImageView = memo(({ fadeDuration = 0, ...props }: ImageViewProps) => (
  <Image {...props} fadeDuration={fadeDuration} />
));
