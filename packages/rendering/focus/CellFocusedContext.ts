import { createContext } from "react";
import type { FocusNeighbours } from "../model";

interface CellFocus {
  /** Where the focus goes from the cell; the buttons inside borrow it. */
  parentFocus: FocusNeighbours | null;
  /** Tells the cell that one of its own buttons has the focus, or no longer has it. */
  onFocusInside?: (isInside: boolean) => void;
}

export const CellFocusedContext = createContext<CellFocus>({ parentFocus: null });
