import { isTablet, orientationOf } from "@sunvale/foundation/device/tablet";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { useEffect } from "react";
import { Dimensions } from "react-native";

type Modes = Pick<Navigator, "fullscreenVideoModal" | "maximiseVideoModal">;

/** Beside an upright film a phone that lies would be empty. */
function isLyingPhone(): boolean {
  const window = Dimensions.get("window");
  return orientationOf(window) === "landscape" && !isTablet(window);
}

/** An entry may ask to be opened full screen. */
export function useInitialPlayerState(
  { fullscreenVideoModal, maximiseVideoModal }: Modes,
  entry: NavigationItem | null,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: from then on the viewer decides
  useEffect(() => {
    const isAskedFor = entry?.extensions?.initial_player_state === "fullscreen";
    if (isAskedFor || isLyingPhone()) fullscreenVideoModal();
    else maximiseVideoModal();
  }, []);
}
