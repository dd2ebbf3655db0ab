import { createContext } from "react";

/** How high the headers right above a child of a group are. */
export interface HeaderOffset {
  /** Read when the focus moves: headers that are measured late draw nothing again. */
  readonly headerOffset: number;
}

export const HeaderOffsetContext = createContext<HeaderOffset>({ headerOffset: 0 });
