import { createContext } from "react";
import type { FocusNeighbours } from "../model";

interface CellFocus {
  /** The cell's neighbours; the buttons inside the cell have the same ones. */
  parentFocus: FocusNeighbours | null;
  /** Tells the cell whether one of its own buttons has the focus. */
  onFocusInside?: (isInside: boolean) => void;
}

export const CellFocusedContext = createContext<CellFocus>({ parentFocus: null });
