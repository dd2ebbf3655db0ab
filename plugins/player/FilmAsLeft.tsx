import type { PlayableProps } from "@sunvale/rendering/screens/playablePort";
import { HandlePlayable } from "./core/playable/HandlePlayable";
import { useFilmAsLeft } from "./useFilmAsLeft";

/** Plays an entry, or continues it where the viewer left its screen. */
export function FilmAsLeft({ item, ...props }: PlayableProps) {
  const film = useFilmAsLeft(item);
  return film && <HandlePlayable {...props} item={film} />;
}
