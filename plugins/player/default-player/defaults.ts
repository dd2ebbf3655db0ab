import { platformSelect } from "@sunvale/host/platform";

export { LANGUAGES } from "@sunvale/host/languages";

/** The length of a jump without a given one, in seconds. */
export const SEEK_TIME = 10;

export const DEFAULT_COLORS = { black: "rgba(0, 0, 0, 1)", transparent: "transparent" } as const;

const FULL_SIZE = { width: "100%", height: "100%" } as const;
const ANY_SIZE: Partial<typeof FULL_SIZE> = {};

/** Android TVs show a film only in a view whose size depends on its parent's. */
export const playerDimesionsHack = () =>
  platformSelect({ android_tv: FULL_SIZE, amazon: FULL_SIZE }) ?? ANY_SIZE;
