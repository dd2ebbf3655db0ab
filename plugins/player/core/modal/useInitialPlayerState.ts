import { isLyingPhone } from "@sunvale/foundation/device/tablet";
import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { isTV } from "@sunvale/host/platform";
import { useEffect } from "react";
import { Dimensions } from "react-native";

type Modal = Pick<Navigator, "fullscreenVideoModal" | "modalData" | "videoModalState">;

/**
 * Opens the film in full screen if the entry asks for that. So does a phone in landscape, where an upright film
 * would leave most of the screen empty. A film that follows another one keeps the mode that the viewer has chosen.
 */
export function useInitialPlayerState(
  { fullscreenVideoModal, modalData, videoModalState: { mode } }: Modal,
  entry: NavigationItem | null,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the data is new for each film that opens, and only then
  useEffect(() => {
    if (mode !== "MAXIMIZED") return;
    const isAskedFor = entry?.extensions?.initial_player_state === "fullscreen";
    if (isAskedFor || isTV() || isLyingPhone(Dimensions.get("window"))) fullscreenVideoModal();
  }, [modalData]);
}
