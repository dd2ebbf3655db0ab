import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { loadFilm } from "@sunvale/plugins/player/loadFilm";

const VideoModal = drawOnDemand(async () => (await loadFilm()).VideoModal);

/** The film that plays above the screens. */
export function FilmAbove() {
  const { visible, item } = useNavigation().videoModalState;
  return visible && item ? <VideoModal /> : null;
}
