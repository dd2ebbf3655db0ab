import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { createContext } from "react";

export type CellTapHandler = (
  entry: FeedEntry | undefined,
  index: number | null | undefined,
) => void;

/** The function by which a screen handles taps on its cells itself; with any other value a tap opens the entry. */
export const CellTapContext = createContext<unknown>(undefined);
