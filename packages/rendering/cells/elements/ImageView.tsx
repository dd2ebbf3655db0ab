import { memo } from "react";
import { Image } from "react-native";
import type { ImageViewProps } from "./imageViewProps";

/** The platform's own picture view. */
export const ImageView = memo(({ fallback: _, ...props }: ImageViewProps) => <Image {...props} />);
