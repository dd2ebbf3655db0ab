import type { ReactNode } from "react";
import type { StyleProp, ViewStyle } from "react-native";

/** A view that the system of Apple TV moves its focus to, or an area that holds such views. */
export interface FocusViewProps {
  /** The app moves the focus to a view by the view's id and its group's id. */
  id: string;
  groupId: string;
  /** Called whenever the focus may move here. */
  canFocus: () => boolean;
  /** Neither the view nor anything inside it takes the focus. */
  isClosed?: boolean;
  /**
   * Takes the focus when it comes from outside the view's area. The toolkit's own property would move it at each
   * drawing, so on a device the app asks for this view itself.
   */
  isPreferred?: boolean;
  /** Never takes the focus for itself. */
  isArea: boolean;
  /** An area that the arrow keys do not leave. */
  isTrap?: boolean;
  /** The view's place among its neighbours. In a page the view takes no room of its own. */
  style?: StyleProp<ViewStyle>;
  /** The system has moved its focus here, on a key press or at the app's request. */
  onFocus: () => void;
  children?: ReactNode;
}
