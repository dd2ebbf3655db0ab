import { createContext } from "react";

/** The height of the headers directly above a child of a group. */
export interface HeaderOffset {
  /** A getter, read when the focus moves, so that a header measured late does not draw the child again. */
  readonly headerOffset: number;
}

export const HeaderOffsetContext = createContext<HeaderOffset>({ headerOffset: 0 });
