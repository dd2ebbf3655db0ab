import type { ReactNode } from "react";
import type { PlayNextOverlayProps } from "../default-player/frame/PlayNextOverlay";
import type { OverlayConfiguration } from "./configuration";

/** The props of the offer on every kind of device. */
export interface OverlayViewProps
  extends Pick<PlayNextOverlayProps, "onClose" | "closeButtonAsset" | "minimizeButtonAsset"> {
  configuration: OverlayConfiguration;
  countdownMessage: ReactNode;
  image: string | undefined;
  title: string | undefined;
  summary: string | undefined;
  /** Opens the next film at once. */
  onDismiss: () => void;
}
