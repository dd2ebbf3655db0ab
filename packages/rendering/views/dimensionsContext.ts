import { createContext } from "react";

/** The measured size of the area that a screen is drawn in; null until its first layout. */
export interface MeasuredDimensions {
  width: number | null;
  height: number | null;
}

export const DimensionsContext = createContext<MeasuredDimensions>({ width: null, height: null });
