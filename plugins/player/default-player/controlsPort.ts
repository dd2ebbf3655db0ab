import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { ComponentType } from "react";
import type { PlayerControllerProps } from "../core/model";
import type { PlayerSize } from "./frame/frameSizes";

/**
 * The props of a film's controls. They do not contain the film's times, which would redraw the controls: components
 * that show those subscribe to the player.
 */
export interface TransportControlsProps
  extends Pick<PlayerControllerProps, "isModal" | "isRunningPlayNext" | "onDismissPlayNext"> {
  playerContent: FeedEntry;
  configuration: Record<string, unknown>;
  playerDimensions: PlayerSize;
  inline: boolean;
  docked: boolean;
  /** The status of the device that the film is cast to. */
  extraInfoText?: string;
  controlsAlwaysVisible?: boolean;
  /** Drawn by the controls of phones, before their own buttons. The app's player has none. */
  extraButtons?: ComponentType[];
}

let current: ComponentType<TransportControlsProps> | undefined;

/** Called by the controls plugin with the controls for this kind of device. */
export const registerTransportControls = (
  Controls: ComponentType<TransportControlsProps> | undefined,
): void => {
  current = Controls;
};

export const getTransportControls = () => current;
