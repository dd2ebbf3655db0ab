import type { StyleProp, ViewStyle } from "react-native";

export interface SvgViewProps {
  markup?: string;
  uri?: string;
  width: number;
  height: number;
  /** The colour of shapes that have none of their own. */
  fill?: string;
  opacity?: number;
  style?: StyleProp<ViewStyle>;
}
