import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useViewportEventsContext, ViewportEventContext, ViewportEvents } from "./viewportEvents";

const styles = StyleSheet.create({
  waiting: { height: 0, overflow: "hidden" },
  laidOut: { position: "absolute", top: 0, left: 0, right: 0 },
});

/** Without events: a waiting component must not react when the screen scrolls. */
const SILENCE = new ViewportEvents();

interface MapPlaceProps {
  isShown: boolean;
  /** The height that is kept free until the component is there. */
  heldLength: number | undefined;
  onLength: (length: number) => void;
  /** The full width, unless the component shares it with others. */
  width?: `${number}%`;
  children: ReactNode;
}

/**
 * The place of one of a screen's components. A waiting component is already laid out, but hidden. It gets no scroll
 * events either, since without a height it would seem to be at the end of the screen.
 */
export function MapPlace({ isShown, heldLength, onLength, width, children }: MapPlaceProps) {
  const events = useViewportEventsContext();
  return (
    <View
      onLayout={({ nativeEvent }) => {
        if (isShown) onLength(nativeEvent.layout.height);
      }}
      style={[{ width }, isShown ? { minHeight: heldLength } : styles.waiting]}
    >
      <View style={isShown ? undefined : styles.laidOut}>
        <ViewportEventContext value={isShown ? events : SILENCE}>{children}</ViewportEventContext>
      </View>
    </View>
  );
}
