import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { TracksState } from "../../core/model";
import type { TransportControlsProps } from "../../default-player/controlsPort";

/** Times are in seconds; those of a live stream count back from its edge. Null until the player has reported them. */
export interface ControlsPlayerState {
  currentTime: number | null;
  duration: number | null;
  seekableDuration: number | null;
  isLive: boolean | null;
  isBuffering: boolean;
  isPaused: boolean;
}

/**
 * The state changes several times a second, so only components that show a part of it are drawn again
 * (`usePlayerState`).
 */
export interface PlayerStateSource {
  get: () => ControlsPlayerState;
  subscribe: (listener: () => void) => () => void;
}

/** A film that is neither docked nor inline is shown full screen. */
export interface ControlsLayoutState {
  inline: boolean;
  docked: boolean;
  isModal: boolean;
}

export interface ControlProps {
  /**
   * The configured value of a key, or null. `liveSeekingEnabled` is false when the playing stream does not allow
   * seeking. The function changes only when one of its results does.
   */
  value: (key: string) => unknown;
  /** Hidden controls still take touches, which only show them again. */
  visible: boolean;
  /** Shows the controls, and restarts the timer that hides them. */
  keepAlive: () => void;
}

export interface LayoutProps
  extends ControlProps,
    Pick<
      TransportControlsProps,
      "isRunningPlayNext" | "onDismissPlayNext" | "playerDimensions" | "extraButtons"
    > {
  layoutState: ControlsLayoutState;
  playerState: PlayerStateSource;
  playerContent: FeedEntry;
  languageData: TracksState | null;
  /** The identifiers of at most two action plugins. */
  actionButtons: string[];
  extraInfoText?: string;
  onPlayerSeek: (seconds: number) => void;
  onForceLive: () => void;
}
