import { attempt } from "@sunvale/foundation/events/attempt";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isTV } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { TouchableOpacity, type ViewStyle } from "react-native";

interface ActionTouchableProps {
  item: FeedEntry;
  style?: ViewStyle;
  testID?: string;
  accessibilityLabel?: string;
  onPress: () => unknown;
  children: ReactNode;
}

/** The view that is pressed to run an entry's action. On televisions the app itself moves the focus. */
export function ActionTouchable({
  item,
  style,
  testID,
  accessibilityLabel,
  onPress,
  children,
}: ActionTouchableProps) {
  const name = String(item.id);
  return (
    <TouchableOpacity
      accessibilityLabel={accessibilityLabel ?? name}
      accessible={Boolean(testID || accessibilityLabel)}
      activeOpacity={1}
      focusable={!isTV()}
      // The action may be a plugin's. On devices, an error that nothing catches ends the app.
      onPress={() => void attempt(`The action of "${name}"`, onPress)}
      style={style}
      testID={testID ?? name}
    >
      {children}
    </TouchableOpacity>
  );
}
