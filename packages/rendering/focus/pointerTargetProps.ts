import type { ReactNode } from "react";
import type { FocusElement } from "../model";

export interface PointerTargetProps {
  /** What takes the focus once the pointer is on it, and is pressed by a click. */
  target: { readonly current: FocusElement | null } | undefined;
  /** The id of the page's element. */
  id?: string;
  testID?: string;
  children: ReactNode;
}
