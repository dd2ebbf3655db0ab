import type { ReactNode } from "react";
import type { PlayNextOverlayProps } from "../default-player/frame/PlayNextOverlay";
import type { OverlayConfiguration } from "./configuration";

export interface OverlayViewProps
  extends Pick<PlayNextOverlayProps, "onClose" | "closeButtonAsset" | "minimizeButtonAsset"> {
  configuration: OverlayConfiguration;
  countdownMessage: ReactNode;
  image: string | undefined;
  title: string | undefined;
  summary: string | undefined;
  onDismiss: () => void;
}
