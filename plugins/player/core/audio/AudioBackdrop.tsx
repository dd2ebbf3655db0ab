/*
 * Fills its parent with an entry's picture, or with a plain colour when there is no picture.
 */
import { useEffect, useState } from "react";
import {
  Animated,
  Easing,
  Image,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from "react-native";
import type { AudioConfiguration } from "./audioConfiguration";

const sheet = StyleSheet.create({ image: { flex: 1 } });

interface AudioBackdropProps {
  configuration: AudioConfiguration;
  style?: StyleProp<ViewStyle>;
}

/** The picture behind an audio entry on phones and tablets, without texts. It fades in once. */
export function AudioBackdrop({ configuration, style }: AudioBackdropProps) {
  const { backgroundImage, backgroundColor } = configuration;
  // The initializer creates one value for the component's whole life, so a redraw or a new picture
  // does not start the fade again.
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: 1,
      duration: 3000,
      easing: Easing.linear,
      useNativeDriver: true,
    });
    fade.start();
    return () => fade.stop();
  }, [opacity]);
  // Touches pass through to what lies beneath. Only the inner view fades: a plain colour is there
  // at once, while a picture appears over three seconds on a transparent ground. The caller's
  // style comes last and wins.
  return (
    <View
      pointerEvents="none"
      style={[
        StyleSheet.absoluteFill,
        { overflow: "hidden", backgroundColor: backgroundImage ? "transparent" : backgroundColor },
        style,
      ]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        {backgroundImage && (
          <Image resizeMode="cover" source={{ uri: backgroundImage }} style={sheet.image} />
        )}
      </Animated.View>
    </View>
  );
}
