import { StyleSheet } from "react-native";
import type { FocusViewProps } from "./contract";

const styles = StyleSheet.create({ area: { flexGrow: 1, flexShrink: 1 } });

/** On a device the system's views take part in the layout: an area fills what its neighbours leave. */
export const frameStyle = ({ style, isArea }: Pick<FocusViewProps, "style" | "isArea">) =>
  style ?? (isArea ? styles.area : undefined);
