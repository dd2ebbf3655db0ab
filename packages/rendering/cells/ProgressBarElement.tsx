/*
 * Draws a bar inside a container, as wide as the percentage that useFillInPercent finds for the
 * entry.
 */
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import type { FeedEntry } from "@sunvale/foundation/model";
import { View, type ViewStyle } from "react-native";
import { useFillInPercent } from "./useFillInPercent";

interface ProgressBarElementProps {
  item: FeedEntry;
  style?: ViewStyle;
  containerStyles?: ViewStyle;
  hideUnwatched?: boolean;
}

/** How far an entry has been watched. */
export function ProgressBarElement({
  item,
  style,
  containerStyles,
  hideUnwatched,
}: ProgressBarElementProps) {
  const percent = useFillInPercent(item);
  const isRTL = useIsRTL();
  // Without hideUnwatched, an entry at zero keeps its container and a bar without width; with it,
  // even the container goes.
  if (hideUnwatched && percent <= 0) return null;
  return (
    <View style={containerStyles}>
      <View
        style={[style, { width: `${percent}%`, alignSelf: isRTL ? "flex-end" : "flex-start" }]}
      />
    </View>
  );
}
