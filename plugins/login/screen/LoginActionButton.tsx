import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { PointerArea } from "@sunvale/rendering/focus/PointerArea";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import type { Ref } from "react";
import { Pressable, Text, View, type ViewStyle } from "react-native";
import { mapKeyToStyle, type ScreenStyles, scaled } from "./styles";

interface LoginActionButtonProps
  extends Pick<FocusNeighbours, "nextFocusLeft" | "nextFocusDown" | "nextFocusUp"> {
  id: string;
  label: string;
  onPress: () => void;
  buttonRef?: Ref<FocusElement>;
  /** On Apple TV, the focus enters this button before the others. */
  preferredFocus?: boolean;
  /** The style of the view around the button. */
  style?: ViewStyle;
  screenStyles: ScreenStyles;
}

const SHADOW = {
  shadowColor: "#000",
  shadowOffset: { width: 0, height: 6 },
  shadowOpacity: 0.37,
  shadowRadius: 7.49,
  elevation: 12,
  width: 650,
};

function boxStyle(styles: ScreenStyles, isFocused: boolean): ViewStyle {
  const value = (name: string) => styles[`action_button_${name}`];
  const size = (name: string) => scaled(toNumberWithDefaultZero(value(name)));
  const color = (name: string) => asText(value(isFocused ? `${name}_focused` : name));
  return {
    width: size("width"),
    maxWidth: "100%",
    height: size("height"),
    paddingHorizontal: 16,
    backgroundColor: color("background_color"),
    alignItems: "center",
    justifyContent: "center",
    marginBottom: 20,
    ...(value("round")
      ? {
          borderRadius: size("border_radius"),
          borderWidth: size("border_size"),
          borderColor: color("border_color"),
        }
      : undefined),
    ...(isFocused && value("shadow") ? SHADOW : undefined),
  };
}

export function LoginActionButton({
  id,
  label,
  onPress,
  buttonRef,
  preferredFocus,
  style,
  screenStyles,
  ...neighbours
}: LoginActionButtonProps) {
  const draw = (isFocused: boolean) => {
    const color = asText(
      screenStyles[isFocused ? "action_button_font_color_focused" : "action_button_font_color"],
    );
    const font = { fontSize: 24, ...mapKeyToStyle("action_button", screenStyles), color };
    return (
      <PointerArea style={boxStyle(screenStyles, isFocused)}>
        <Text numberOfLines={1} style={[{ fontWeight: "bold" }, font]}>
          {label}
        </Text>
      </PointerArea>
    );
  };
  return (
    <View style={style}>
      {isTV() ? (
        <FocusableGroup id={id} preferredFocus={preferredFocus}>
          <Focusable
            {...neighbours}
            id={id}
            onPress={onPress}
            preferredFocus={preferredFocus}
            ref={buttonRef}
          >
            {draw}
          </Focusable>
        </FocusableGroup>
      ) : (
        <Pressable accessibilityRole="button" onPress={onPress} testID={id}>
          {draw(false)}
        </Pressable>
      )}
    </View>
  );
}
