import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

/** A view that the system of Apple TV moves its focus to, or an area that holds such views. */
export interface FocusViewProps {
  /** The app asks for a view by its own and its group's id. */
  id: string;
  groupId: string;
  /** Asked whenever the focus may come. */
  canFocus: () => boolean;
  /** Neither it nor anything inside it takes the focus, whatever is drawn there. */
  isClosed?: boolean;
  /** Takes the focus when that comes from outside its area. The toolkit would move it here at each drawing. */
  isPreferred?: boolean;
  /** Never takes the focus for itself. */
  isArea: boolean;
  /** An area that the arrows do not lead out of. */
  isTrap?: boolean;
  /** How it lies among its neighbours. In a page it takes no room of its own. */
  style?: StyleProp<ViewStyle>;
  /** The system has moved its focus here, whoever wanted that. */
  onFocus: () => void;
  children?: ReactNode;
}
