import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform } from "@sunvale/host/platform";
import { ImageView } from "@sunvale/rendering/cells/elements/ImageView";
import {
  ActivityIndicator,
  StyleSheet,
  TouchableOpacity,
  View,
  type ViewStyle,
} from "react-native";
import type { ControlProps } from "../model";
import { PlayNextProgress } from "../progress/PlayNextProgress";
import { defaultIcons, type IconName as PictureName } from "./defaultIcons";

export type ButtonSize = keyof typeof iconStyle;
export type IconName = PictureName | "buffering" | "play_next";

export const buttonStyle: ViewStyle = {
  backgroundColor: "transparent",
  alignItems: "center",
  justifyContent: "center",
};

const square = (size: number) => ({ width: size, height: size });

/** The sizes of the icons. */
export const iconStyle = StyleSheet.create({
  xs: { ...square(40), padding: 12, margin: 5 },
  small: square(40),
  smallMargins: square(40),
  medium: square(40),
  mediumExtended: square(50),
  big: square(56),
  bigExtended: square(64),
});

/** The sizes of the touch areas. */
export const buttonSizes: Readonly<Record<ButtonSize, ViewStyle>> = {
  ...iconStyle,
  xs: {},
  get smallMargins() {
    return { ...square(40), marginVertical: 20, marginHorizontal: isApplePlatform() ? 18 : 0 };
  },
};

export const horizontalSeparatorWidth = 12;

interface ButtonProps extends Pick<ControlProps, "value"> {
  /** What the button does, in one word for screen readers. */
  name: string;
  icon: IconName;
  size: ButtonSize;
  onPress: () => void;
  style?: ViewStyle;
  testID?: string;
  /** The part of the countdown to the next film that has passed, in percent. */
  playNextPercentsOfComplete?: number;
}

export function Button(props: ButtonProps) {
  const { name, size, onPress, style, testID = `transport-button-${name}`, ...face } = props;
  const reach = size === "small" || size === "medium" ? styles.reach : buttonSizes[size];
  return (
    <TouchableOpacity
      accessibilityLabel={name.replace("_", " ")}
      accessibilityRole="button"
      onPress={onPress}
      style={[buttonStyle, reach, style]}
      testID={testID}
    >
      <Face {...face} size={size} />
    </TouchableOpacity>
  );
}

type FaceProps = Pick<ButtonProps, "icon" | "size" | "value" | "playNextPercentsOfComplete">;

function Face({ icon, size, value, playNextPercentsOfComplete = 0 }: FaceProps) {
  if (icon === "play_next") {
    return <PlayNextProgress percentsOfComplete={playNextPercentsOfComplete} />;
  }
  if (icon === "buffering") return <BufferingIndicator size={size} value={value} />;
  return <Icon name={icon} style={iconStyle[size]} value={value} />;
}

export const BufferingIndicator = ({ size, value }: Pick<FaceProps, "size" | "value">) => (
  <ActivityIndicator
    color={asText(value("buffering_color")) || "white"}
    size={size === "small" ? "small" : "large"}
  />
);

/** Icons that point along the bar, and are mirrored with it in right-to-left languages. */
const POINTING: readonly IconName[] = ["rewind", "forward"];

interface IconProps extends Pick<ControlProps, "value"> {
  name: PictureName;
  style: object;
}

/** The configured picture, or else the controls' own icon. */
export function Icon({ name, value, style }: IconProps) {
  const configured = asText(value(name));
  const isMirrored = useIsRTL() && !configured && POINTING.includes(name);
  return (
    <ImageView
      fadeDuration={0}
      source={{ uri: configured || defaultIcons[name] }}
      style={[style, isMirrored && styles.mirrored]}
    />
  );
}

export const HorizontalSeparator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  /**
   * A touch area of 44 points around smaller icons; the margins keep it from moving them. Outside of a style sheet it
   * would replace a button's own margins in pages.
   */
  reach: { ...square(44), margin: -2 },
  mirrored: { transform: [{ scaleX: -1 }] },
  separator: { width: horizontalSeparatorWidth },
});
