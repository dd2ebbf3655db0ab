import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { isApplePlatform, isTV } from "@sunvale/host/platform";
import { type PropsWithChildren, useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { Touchable } from "./Touchable";
import { CloseButtonIcon } from "./web-view/bar/glyphs";

const sheet = StyleSheet.create({
  button: { position: "absolute", right: 24, zIndex: 1 },
  disc: { borderRadius: 20, backgroundColor: "rgba(0, 0, 0, 0.8)" },
});

interface CloseButtonProps {
  onPress: () => void;
  testID?: string;
}

/** Closes what covers the whole screen of a phone. Its own picture is visible on any colour. */
export function CloseButton({
  onPress,
  testID = "close_button",
  children = (
    <View style={sheet.disc}>
      <CloseButtonIcon fill="#FFFFFF" />
    </View>
  ),
}: PropsWithChildren<CloseButtonProps>) {
  const covered = useSafeAreaInsets()?.top ?? 0;
  return (
    <Touchable
      hitSlop={4}
      onPress={onPress}
      style={[sheet.button, { top: 24 + covered }]}
      testID={testID}
    >
      {children}
    </Touchable>
  );
}

/** Milliseconds for which viewers wait without a way back. */
const PATIENCE = 2000;

/** The way back from a screen that loads for long, for iPhones and iPads, which have no Back button. */
export function LateCloseButton({ onPress }: Pick<CloseButtonProps, "onPress">) {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setIsLate, PATIENCE, true);
    return () => clearTimeout(timer);
  }, []);
  return isLate && isApplePlatform() && !isTV() ? <CloseButton onPress={onPress} /> : null;
}
