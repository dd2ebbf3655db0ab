/*
 * Puts the film module behind a dynamic import that callers await.
 */
import { onDemand } from "@sunvale/foundation/plugins/onDemand";

export const loadFilm = onDemand(() => import("./film"), "film");
