import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { ComponentType } from "react";
import type { PlayerControllerProps } from "../core/model";
import type { PlayerSize } from "./frame/frameSizes";

/**
 * What the controls of a film are drawn with. They are drawn again when one of these changes, never for the film's
 * times: whoever shows those listens to the player.
 */
export interface TransportControlsProps
  extends Pick<PlayerControllerProps, "isModal" | "isRunningPlayNext" | "onDismissPlayNext"> {
  playerContent: FeedEntry;
  configuration: Record<string, unknown>;
  playerDimensions: PlayerSize;
  inline: boolean;
  docked: boolean;
  /** What the device says that the film is cast to. */
  extraInfoText?: string;
  controlsAlwaysVisible?: boolean;
}

let current: ComponentType<TransportControlsProps> | undefined;

/** The controls plugin registers what leads through a film on this kind of device. */
export const registerTransportControls = (
  Controls: ComponentType<TransportControlsProps> | undefined,
): void => {
  current = Controls;
};

export const getTransportControls = () => current;
