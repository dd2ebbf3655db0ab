import { View } from "react-native";

/** A page can focus an element without a size. */
export const FocusTrap = () => <View focusable style={{ width: 0, height: 0 }} />;
