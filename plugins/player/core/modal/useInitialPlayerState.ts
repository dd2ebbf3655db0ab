import { isLyingPhone } from "@sunvale/foundation/device/tablet";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { isTV } from "@sunvale/host/platform";
import { useEffect } from "react";
import { Dimensions } from "react-native";

type Modes = Pick<Navigator, "fullscreenVideoModal" | "maximiseVideoModal">;

/**
 * Opens the film in full screen if the entry asks for that. So does a phone in landscape, where an upright film
 * would leave most of the screen empty.
 */
export function useInitialPlayerState(
  { fullscreenVideoModal, maximiseVideoModal }: Modes,
  entry: NavigationItem | null,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the film opens
  useEffect(() => {
    const isAskedFor = entry?.extensions?.initial_player_state === "fullscreen";
    if (isAskedFor || isTV() || isLyingPhone(Dimensions.get("window"))) fullscreenVideoModal();
    else maximiseVideoModal();
  }, []);
}
