import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";

const VideoModal = drawOnDemand(() =>
  import("@sunvale/plugins/player/core/modal/VideoModal").then((module) => module.VideoModal),
);

/** The film that plays above the screens. */
export function FilmAbove() {
  const { visible, item } = useNavigation().videoModalState;
  return visible && item ? <VideoModal /> : null;
}
