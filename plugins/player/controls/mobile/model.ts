import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { ComponentType } from "react";
import type { TracksState } from "../../core/model";
import type { TransportControlsProps } from "../../default-player/controlsPort";

/** Times are in seconds; those of a live stream count back from its edge. Null until the player tells them. */
export interface ControlsPlayerState {
  currentTime: number | null;
  duration: number | null;
  seekableDuration: number | null;
  isLive: boolean | null;
  isBuffering: boolean;
  isPaused: boolean;
}

/** These figures change several times a second, so only who shows one of them is drawn again (`usePlayerState`). */
export interface PlayerStateSource {
  get: () => ControlsPlayerState;
  subscribe: (listener: () => void) => () => void;
}

/** A film that is neither docked nor inline fills the screen. */
export interface ControlsLayoutState {
  inline: boolean;
  docked: boolean;
  isModal: boolean;
}

/** What every control is drawn with. */
export interface ControlProps {
  /**
   * The configured value of a key, or null. Of `liveSeekingEnabled` it tells whether the playing stream lets itself be
   * sought now. It is another function only when one of its answers has changed.
   */
  value: (key: string) => unknown;
  /** Controls that are hidden still take touches, which only bring them back. */
  visible: boolean;
  /** Shows the controls, and puts off the moment in which they go. */
  keepAlive: () => void;
}

/** What the root of the controls hands to the layout of the moment. */
export interface LayoutProps
  extends ControlProps,
    Pick<TransportControlsProps, "isRunningPlayNext" | "onDismissPlayNext" | "playerDimensions"> {
  layoutState: ControlsLayoutState;
  playerState: PlayerStateSource;
  playerContent: FeedEntry;
  languageData: TracksState | null;
  /** The identifiers of at most two action plugins. */
  actionButtons: string[];
  extraButtons?: ComponentType[];
  extraInfoText?: string;
  onPlayerSeek: (seconds: number) => void;
  /** Jumps to the edge of a live stream. */
  onForceLive: () => void;
}
