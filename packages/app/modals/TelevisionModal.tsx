import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useLatest } from "@sunvale/host/useLatest";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";

interface TelevisionModalProps {
  visible?: boolean;
  /** Called once the modal has appeared. */
  onShow?: () => void;
  children: (focus: { focused: boolean; parentFocus: FocusNeighbours }) => ReactNode;
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, zIndex: 20 } });

const CONTENT = "modal-content";

/** Moves the focus into the modal, and back when it closes, unless another screen has opened since. */
function useFocusInside() {
  const { key } = useNavigation();
  const shownKey = useLatest(key);
  const [before] = useState(() => ({ focused: focusManager.focused, key }));
  useLayoutEffect(() => {
    // Some screens set their first focus themselves.
    if (focusManager.focused === before.focused) {
      focusManager.forceFocusOnInitialFocusable({ groupId: CONTENT });
    }
    return () => {
      if (before.key === shownKey.current) focusManager.setFocus(before.focused);
    };
  }, [before]);
}

function Cover({ children, onShow }: Omit<TelevisionModalProps, "visible">) {
  useFocusInside();
  // biome-ignore lint/correctness/useExhaustiveDependencies: called once, even if the caller passes a new function
  useEffect(() => void onShow?.(), []);
  return (
    <View style={styles.cover}>
      <Focusable id="modal" ref={useRef<FocusElement>(null)}>
        {(focused, parentFocus) => (
          <FocusableGroup id={CONTENT} keepsFocus>
            {children({ focused, parentFocus })}
          </FocusableGroup>
        )}
      </Focusable>
    </View>
  );
}

/** A window of the system's would take the remote's keys from the app, so the modal is drawn over the screens. */
export const TelevisionModal = ({ visible = true, ...props }: TelevisionModalProps) =>
  visible ? <Cover {...props} /> : null;
