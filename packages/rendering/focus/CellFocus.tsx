import { type ReactNode, useMemo, useState } from "react";
import type { FocusNeighbours } from "../model";
import { CellFocusedContext } from "./CellFocusedContext";

interface CellFocusProps {
  focused: boolean;
  parentFocus: FocusNeighbours;
  children: (focused: boolean) => ReactNode;
}

/** Draws a cell as focused also while one of its own buttons has the focus. */
export function CellFocus({ focused, parentFocus, children }: CellFocusProps) {
  const [isFocusInside, setIsFocusInside] = useState(false);
  const value = useMemo(() => ({ parentFocus, onFocusInside: setIsFocusInside }), [parentFocus]);
  return (
    <CellFocusedContext value={value}>{children(focused || isFocusInside)}</CellFocusedContext>
  );
}
