/*
 * Props shared by both search screens; the mobile one reads only screenData.
 */
import type { LayoutScreen } from "@sunvale/config/formats";
import type { FocusNeighbours } from "@sunvale/rendering/model";

export interface SearchScreenProps {
  screenData: LayoutScreen;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}
