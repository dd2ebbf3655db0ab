import type { NavigationItem, Navigator } from "@sunvale/foundation/navigation/model";
import { useEffect } from "react";

type Modes = Pick<Navigator, "fullscreenVideoModal" | "maximiseVideoModal">;

/** An entry may ask to be opened full screen. */
export function useInitialPlayerState(
  { fullscreenVideoModal, maximiseVideoModal }: Modes,
  entry: NavigationItem | null,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: from then on the viewer decides
  useEffect(() => {
    if (entry?.extensions?.initial_player_state === "fullscreen") fullscreenVideoModal();
    else maximiseVideoModal();
  }, []);
}
