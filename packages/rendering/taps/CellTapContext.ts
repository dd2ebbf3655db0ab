import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createContext } from "react";

export type CellTapHandler = (entry: FeedEntry | undefined, index: number | undefined) => void;

/** A screen's own answer to a tap on its cells; any other value leaves taps to navigation. */
export const CellTapContext = createContext<unknown>(undefined);
