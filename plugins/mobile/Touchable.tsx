import { getHost } from "@sunvale/host/current";
import { TouchableOpacity, type TouchableOpacityProps } from "react-native";

/** UI tests look for elements inside the touchable, which are hidden from them when it is accessible itself. */
const isAccessible = () => getHost().settings.ORVO_UI_TESTS_ENV !== "true";

/** Fades while it is touched. Its `testID` is also its label for screen readers. */
export const Touchable = ({ testID, ...props }: TouchableOpacityProps) => (
  <TouchableOpacity
    accessibilityLabel={testID}
    accessible={isAccessible()}
    testID={testID}
    {...props}
  />
);
