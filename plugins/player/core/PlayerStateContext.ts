import { createContext } from "react";
import type { PlayerId } from "./model";

/** The id of the player around a component; undefined outside of one. */
export const PlayerStateContext = createContext<{ playerId?: PlayerId }>({});
