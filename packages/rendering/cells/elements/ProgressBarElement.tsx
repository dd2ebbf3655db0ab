/*
 * Draws the watched share of an entry as an inner bar, its width a percentage of the container.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { View, type ViewStyle } from "react-native";
import { useFillInPercent } from "./useFillInPercent";

interface ProgressBarElementProps {
  item: FeedEntry;
  style?: ViewStyle;
  containerStyles?: ViewStyle;
  hideUnwatched?: boolean;
}

/** How far an entry has been watched, from the side where reading starts. */
export function ProgressBarElement({
  item,
  style,
  containerStyles,
  hideUnwatched,
}: ProgressBarElementProps) {
  const percent = useFillInPercent(item);
  // Without `hideUnwatched`, an entry at 0 still draws its container, with an inner bar of width
  // "0%".
  if (hideUnwatched && percent <= 0) return null;
  return (
    <View style={containerStyles}>
      <View style={[style, { width: `${percent}%`, alignSelf: "flex-start" }]} />
    </View>
  );
}
