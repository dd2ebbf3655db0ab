import { createContext } from "react";
import type { PlayerId } from "./model";

/** Tells what is drawn within a player which one it belongs to; empty elsewhere. */
export const PlayerStateContext = createContext<{ playerId?: PlayerId }>({});
