import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type ReactNode, useLayoutEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";

interface TelevisionModalProps {
  visible?: boolean;
  children: (focus: { focused: boolean; parentFocus: FocusNeighbours }) => ReactNode;
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, zIndex: 20 } });

/** Keeps the focus inside, and gives it back to where it was unless the app has gone elsewhere since. */
function useFocusInside() {
  const inside = useRef<FocusElement>(null);
  const { key } = useNavigation();
  const shownKey = useRef(key);
  shownKey.current = key;
  useLayoutEffect(() => {
    const before = { focused: focusManager.focused, key: shownKey.current };
    focusManager.setFocus(inside);
    return () => {
      if (before.key === shownKey.current) focusManager.setFocus(before.focused);
    };
  }, []);
  return inside;
}

function Cover({ children }: Pick<TelevisionModalProps, "children">) {
  return (
    <View style={styles.cover}>
      <Focusable id="modal" ref={useFocusInside()}>
        {(focused, parentFocus) => children({ focused, parentFocus })}
      </Focusable>
    </View>
  );
}

/** A window of the system's would take the remote's keys from the app, so the modal is drawn over the screens. */
export const TelevisionModal = ({ visible = true, children }: TelevisionModalProps) =>
  visible ? <Cover>{children}</Cover> : null;
