import type { ComponentProps } from "react";
import { Image, TouchableOpacity, View, type ViewProps } from "react-native";

export interface ActionButtonProps {
  onPress: () => void;
  buttonStyles?: ViewProps["style"];
  imageUrl?: string;
  imageStyle?: ComponentProps<typeof Image>["style"];
}

const WHOLE_IMAGE = { width: 50, height: 50, resizeMode: "contain" } as const;

/** For plugins from outside, like `BarView`. */
export const ActionButton = ({
  onPress,
  buttonStyles,
  imageUrl,
  imageStyle = WHOLE_IMAGE,
}: ActionButtonProps) => (
  <View style={buttonStyles}>
    <TouchableOpacity onPress={onPress}>
      <Image source={{ uri: imageUrl }} style={imageStyle} />
    </TouchableOpacity>
  </View>
);

export { ActionButton as FloatingButton };
