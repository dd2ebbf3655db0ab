import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useViewportEventsContext, ViewportEventContext, ViewportEvents } from "./viewportEvents";

const styles = StyleSheet.create({
  waiting: { height: 0, overflow: "hidden" },
  laidOut: { position: "absolute", top: 0, left: 0, right: 0 },
});

/** A component that waits for its turn is scrolled like the others, but hears of no move. */
const SILENCE = new ViewportEvents();

interface MapPlaceProps {
  isShown: boolean;
  /** It takes so much room until its component is there. */
  heldLength: number | undefined;
  onLength: (length: number) => void;
  /** All there is, unless it shares that with others. */
  width?: `${number}%`;
  children: ReactNode;
}

/**
 * Where one of a screen's components stands. Before its turn it is laid out already, but the viewer does not see
 * it, nor does it hear what they see: it would take itself for the end of the screen.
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
