/*
 * React Native's image props, with a source that is one record of an address and size limits.
 */
import type { ImageProps } from "react-native";

export interface ImageViewProps extends Omit<ImageProps, "source"> {
  source: { uri?: string; maxWidth?: number; maxHeight?: number };
}
