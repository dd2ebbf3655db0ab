import type { ReactNode } from "react";
import type { PlayNextOverlayProps } from "../default-player/frame/PlayNextOverlay";
import type { OverlayConfiguration } from "./configuration";

/** What the next film is offered with, on every kind of device. */
export interface OverlayViewProps
  extends Pick<PlayNextOverlayProps, "onClose" | "closeButtonAsset" | "minimizeButtonAsset"> {
  configuration: OverlayConfiguration;
  countdownMessage: ReactNode;
  image: string | undefined;
  title: string | undefined;
  summary: string | undefined;
  /** Goes on to the next film at once. */
  onDismiss: () => void;
}
