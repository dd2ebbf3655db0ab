import { useEffect, useState } from "react";
import { Animated, Easing, View } from "react-native";
import type { ProgressRingProps } from "./ringProps";

/**
 * The two halves of the ring, which rotate into view one after the other. Before that they are turned back by two
 * degrees more than necessary, or their edges would be visible.
 */
const HALVES = [
  { side: "right", percents: [0, 50], angles: ["-137deg", "45deg"] },
  { side: "left", percents: [50, 100], angles: ["43deg", "225deg"] },
] as const;

export function ProgressRing(props: ProgressRingProps) {
  const { size, strokeWidth, color, trackColor, percent, fillIn } = props;
  const [progress] = useState(() => new Animated.Value(percent));
  useEffect(() => {
    progress.setValue(percent);
    if (!fillIn) return;
    const filling = Animated.timing(progress, {
      toValue: 100,
      duration: fillIn,
      easing: Easing.linear,
      useNativeDriver: true,
    });
    filling.start();
    return () => filling.stop();
  }, [progress, percent, fillIn]);

  const ring = {
    position: "absolute",
    width: size,
    height: size,
    borderRadius: size / 2,
    borderWidth: strokeWidth,
  } as const;
  return (
    // the ring runs clockwise in languages that are read from the right, too
    <View style={{ width: size, height: size, direction: "ltr" }}>
      <View style={[ring, { borderColor: trackColor }]} />
      {HALVES.map(({ side, percents, angles }) => (
        <View
          key={side}
          style={{
            position: "absolute",
            [side]: 0,
            width: size / 2,
            height: size,
            overflow: "hidden",
          }}
        >
          <Animated.View
            style={[
              ring,
              {
                [side]: 0,
                borderColor: "transparent",
                borderTopColor: color,
                borderRightColor: color,
                transform: [
                  {
                    rotate: progress.interpolate({
                      inputRange: [...percents],
                      outputRange: [...angles],
                      extrapolate: "clamp",
                    }),
                  },
                ],
              },
            ]}
          />
        </View>
      ))}
    </View>
  );
}
