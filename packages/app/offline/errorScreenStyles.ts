import { platformSelect } from "@sunvale/host/platform";
import type { ImageStyle, TextStyle, ViewStyle } from "react-native";

export interface ErrorScreenStyles {
  screen: ViewStyle;
  component: ViewStyle;
  asset: ImageStyle;
  title: TextStyle;
  message: TextStyle;
  button: ViewStyle;
  focusedButton: ViewStyle;
  buttonText: TextStyle;
  focusedText: TextStyle;
}

const font = (ios: string, android: string) => ({
  fontFamily: platformSelect({ ios, tvos: ios, android, android_tv: android }),
});

export const defaultErrorScreenStyles = (): ErrorScreenStyles => ({
  screen: { backgroundColor: "black" },
  component: { maxWidth: 280 },
  asset: { width: 180, height: 180, marginHorizontal: 50, marginBottom: 30 },
  // Phones that enlarge all texts need more room than these heights.
  title: {
    ...font("SFProText-Bold", "Roboto-Black"),
    minHeight: 30,
    marginBottom: 10,
    fontSize: 24,
    lineHeight: 30,
    letterSpacing: -0.6,
    textAlign: "center",
    color: "rgba(255, 255, 255, 1)",
  },
  message: {
    ...font("SFProText-Medium", "Roboto-Medium"),
    minHeight: 20,
    marginBottom: 32,
    fontSize: 15,
    lineHeight: 20,
    letterSpacing: -0.46,
    textAlign: "center",
    color: "rgba(255, 255, 255, 0.65)",
  },
  button: {
    minHeight: 40,
    marginBottom: 16,
    backgroundColor: "#1e1e1e",
    borderRadius: 4,
    paddingHorizontal: 20,
    alignItems: "center",
    justifyContent: "center",
  },
  focusedButton: {},
  buttonText: {
    ...font("SFProText-Medium", "Roboto-Medium"),
    fontSize: 13,
    lineHeight: 20,
    letterSpacing: 0.2,
    color: "rgba(255, 255, 255, 1)",
    textTransform: "uppercase",
  },
  focusedText: {},
});
