import { getPlatform } from "@sunvale/host/platform";
import { AirPlayView } from "@sunvale/host/player/AirPlayView";
import { useEffect } from "react";
import { TouchableOpacity } from "react-native";
import { logger } from "../logger";
import { type ButtonSize, buttonSizes, buttonStyle } from "./Button";

export const AIRPLAY_WARNING_MSG = "Skipped render of Airplay button in player";

const isIOS = () => getPlatform() === "ios";

export const shouldRenderAirPlayBtn = () => AirPlayView !== undefined && isIOS();

/** Shows the film on a television. The system draws the button and handles its touches. */
export function AirPlayButton({ size }: { size: ButtonSize }) {
  const isDrawn = shouldRenderAirPlayBtn();
  useEffect(() => {
    if (!isDrawn && isIOS()) logger.warning(AIRPLAY_WARNING_MSG);
  }, [isDrawn]);
  return isDrawn && AirPlayView ? (
    <TouchableOpacity style={buttonStyle}>
      <AirPlayView activeTintColor="#FFFFFFFF" style={buttonSizes[size]} tintColor="#FFFFFFFF" />
    </TouchableOpacity>
  ) : null;
}
