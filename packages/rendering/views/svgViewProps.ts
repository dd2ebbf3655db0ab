import type { StyleProp, ViewStyle } from "react-native";

export interface SvgViewProps {
  markup?: string;
  uri?: string;
  width: number;
  height: number;
  /** For shapes that have no colour of their own. */
  fill?: string;
  opacity?: number;
  style?: StyleProp<ViewStyle>;
}
