import { isLyingPhone } from "@sunvale/foundation/device/tablet";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { isTV } from "@sunvale/host/platform";
import { useEffect } from "react";
import { Dimensions } from "react-native";

type Modes = Pick<Navigator, "fullscreenVideoModal" | "maximiseVideoModal">;

/** An entry may ask to be opened full screen. Beside an upright film a phone that lies would be empty. */
export function useInitialPlayerState(
  { fullscreenVideoModal, maximiseVideoModal }: Modes,
  entry: NavigationItem | null,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: from then on the viewer decides
  useEffect(() => {
    const isAskedFor = entry?.extensions?.initial_player_state === "fullscreen";
    if (isAskedFor || isTV() || isLyingPhone(Dimensions.get("window"))) fullscreenVideoModal();
    else maximiseVideoModal();
  }, []);
}
