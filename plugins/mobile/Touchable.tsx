import { getHost } from "@sunvale/host/current";
import { TouchableOpacity, type TouchableOpacityProps } from "react-native";

/** Tests of the interface look for what lies in a touchable, which an accessible one would hide from them. */
const isAccessible = () => getHost().settings.ORVO_UI_TESTS_ENV !== "true";

/** Fades while a finger is on it; tests and screen readers know it by one name. */
export const Touchable = ({ testID, ...props }: TouchableOpacityProps) => (
  <TouchableOpacity
    accessibilityLabel={testID}
    accessible={isAccessible()}
    testID={testID}
    {...props}
  />
);
