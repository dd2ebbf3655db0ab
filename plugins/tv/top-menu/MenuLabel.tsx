import type { ConfigurationValues } from "@sunvale/config/formats";
import { textTransform } from "@sunvale/config/values/transforms";
import { asText } from "@sunvale/foundation/values/text";
import { isAndroidTVPlatform } from "@sunvale/host/platform";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { Text, type TextStyle, View } from "react-native";
import { fontWord } from "../../shared/fontWords";
import { asNumber } from "./styleValues";

interface MenuLabelProps {
  /** The label's own styles, without the prefix of their keys. */
  styles: ConfigurationValues;
  title: string | number | null | undefined;
  isSelected?: boolean;
  isFocused?: boolean;
  maxWidth?: number;
  testID?: string;
}

function statePrefix(isSelected: boolean, isFocused: boolean): string {
  const selected = isSelected ? "selected_" : "";
  const and = isSelected && isFocused ? "and_" : "";
  return `${selected}${and}${isFocused ? "focused_" : ""}`;
}

function fontStyle(styles: ConfigurationValues): TextStyle {
  const word = fontWord("topMenu");
  return {
    fontFamily: asText(styles[`${word}_font_family`]),
    fontSize: asNumber(styles[`${word}_font_size`]),
    lineHeight: asNumber(styles[`${word}_line_height`]),
    letterSpacing: asNumber(styles[`${word}_letter_spacing`]),
  };
}

export function MenuLabel({
  styles,
  title,
  isSelected = false,
  isFocused = false,
  maxWidth,
  testID,
}: MenuLabelProps) {
  if (styles.enabled === false || !title) return null;
  const state = statePrefix(isSelected, isFocused);
  const colour = (name: string) => asText(styles[`${state}${name}`]);
  const size = (name: string) => asNumber(styles[name]);
  return (
    <View
      style={{
        ...(maxWidth ? { maxWidth } : insideFrame()),
        // On devices "flex" would collapse the label, since the row is only as high as its content.
        flexGrow: isAndroidTVPlatform() ? undefined : 1,
        alignItems: "center",
        justifyContent: "center",
        borderBottomWidth: size("underline_thickness"),
        borderBottomColor: colour("underline_color"),
        borderRadius: size("underline_corner_radius"),
      }}
      testID={testID}
    >
      <View
        style={{
          ...insideFrame(size("margin_left"), size("margin_right")),
          overflow: "hidden",
          backgroundColor: colour("text_background_color"),
          borderColor: colour("text_border_color"),
          borderWidth: size("text_border_thickness"),
          borderRadius: size("text_border_corner_radius"),
          marginTop: size("margin_top"),
          marginRight: size("margin_right"),
          marginBottom: size("margin_bottom"),
          marginLeft: size("margin_left"),
          paddingTop: size("padding_top"),
          paddingRight: size("padding_right"),
          paddingBottom: size("padding_bottom"),
          paddingLeft: size("padding_left"),
        }}
      >
        <Text
          numberOfLines={size("number_of_lines")}
          style={[fontStyle(styles), { textAlign: "center", color: colour("font_color") }]}
        >
          {textTransform(styles.text_transform, title)}
        </Text>
      </View>
    </View>
  );
}
