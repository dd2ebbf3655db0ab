/*
 * Wraps an icon in a view that takes the container style, and passes the remaining props on to the
 * icon itself.
 */
import type { ComponentType } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

type IconViewProps<Props> = Props & {
  Icon: ComponentType<Props>;
  containerStyle?: StyleProp<ViewStyle>;
};

export const IconView = <Props extends object>({
  Icon,
  containerStyle,
  ...props
}: IconViewProps<Props>) => (
  <View style={containerStyle}>
    <Icon {...(props as unknown as Props)} />
  </View>
);
