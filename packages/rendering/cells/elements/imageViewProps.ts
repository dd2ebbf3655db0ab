import type { ImageProps } from "react-native";

export interface ImageViewProps extends Omit<ImageProps, "source"> {
  source: { uri?: string; maxWidth?: number; maxHeight?: number };
  /** Whether the picture failed to load, and a placeholder is shown. */
  fallback?: boolean;
}
