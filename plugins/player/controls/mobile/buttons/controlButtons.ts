import type { DeviceOrientation } from "@sunvale/foundation/device/tablet";
import type { ViewStyle } from "react-native";
import type { ButtonSize, IconName } from "./Button";

export type ControlName = "play" | "pause" | "rewind" | "forward" | "buffering" | "play_next";

export interface ButtonSpec {
  name: ControlName;
  icon: IconName;
  size: ButtonSize;
  style?: ViewStyle;
}

interface Surroundings {
  isTablet: boolean;
  isFullscreen: boolean;
  orientation: DeviceOrientation;
}

/** The size of the buttons, and the margin around the middle one. */
function sizeFor({ isTablet, isFullscreen, orientation }: Surroundings): [ButtonSize, number] {
  if (isTablet) return isFullscreen ? ["bigExtended", 86] : ["big", 95];
  return orientation === "portrait" ? ["mediumExtended", 40] : ["big", 96];
}

interface Stream extends Surroundings {
  isSeekable: boolean;
  /** True when a live stream is configured to be stopped instead of paused. */
  stops: boolean;
}

export function controlButtons({ isSeekable, stops, ...surroundings }: Stream) {
  const [size, marginHorizontal] = sizeFor(surroundings);
  return (isPaused: boolean, isBuffering: boolean): ButtonSpec[] => {
    const style = { marginHorizontal };
    const middle = { ...playButton(isPaused, isBuffering, stops ? "stop" : "pause"), size, style };
    if (!isSeekable) return [middle];
    return [
      { name: "rewind", icon: "rewind", size },
      middle,
      { name: "forward", icon: "forward", size },
    ];
  };
}

const playButton = (isPaused: boolean, isBuffering: boolean, pauseIcon: "pause" | "stop") => {
  if (isBuffering) return { name: "buffering", icon: "buffering" } as const;
  if (isPaused) return { name: "play", icon: "play" } as const;
  return { name: "pause", icon: pauseIcon } as const;
};

export const dockedButton =
  ({ isRunningPlayNext, stops }: { isRunningPlayNext: boolean; stops: boolean }) =>
  (isPaused: boolean, isBuffering: boolean): ButtonSpec[] => {
    if (isRunningPlayNext) return [{ name: "play_next", icon: "play_next", size: "medium" }];
    if (isBuffering) return [{ name: "buffering", icon: "buffering", size: "small" }];
    if (isPaused) return [{ name: "play", icon: "play_mini", size: "medium" }];
    return [{ name: "pause", icon: stops ? "stop_mini" : "pause_mini", size: "medium" }];
  };
