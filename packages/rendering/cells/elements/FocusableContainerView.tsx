import { type ReactNode, useRef } from "react";
import { View, type ViewStyle } from "react-native";
import { cloneElementsWithRefs, insertBetween } from "../../focus/elements";
import { focusManager } from "../../focus/focusManager";
import { hasPointerFocus } from "../../focus/pointer";
import { useFocusEffect } from "../../focus/useInitialFocus";
import type { CellState, FocusElement } from "../../model";

interface FocusableContainerViewProps {
  style?: ViewStyle;
  children?: ReactNode;
  horizontalGutter?: number;
  buttonsCount?: number;
  /** The cell's state for which the tree was built. */
  state?: CellState;
}

type ButtonRef = { current: FocusElement | null };

/** One reference for each button, which it keeps when the count changes. */
function useButtonRefs(count: number): ButtonRef[] {
  const refs = useRef<ButtonRef[]>([]);
  if (refs.current.length !== count) {
    refs.current = Array.from(
      { length: count },
      (_, index) => refs.current[index] ?? { current: null },
    );
  }
  return refs.current;
}

/** A row of buttons inside a cell; the first takes the focus when the cell does. */
export function FocusableContainerView({
  style,
  children,
  horizontalGutter = 0,
  buttonsCount = 1,
  state,
}: FocusableContainerViewProps) {
  const refs = useButtonRefs(buttonsCount);
  useFocusEffect(() => {
    // A pointer may have focused another button.
    if (!hasPointerFocus()) focusManager.setFocus(refs[0]);
  }, [state === "focused"]);
  const buttons = cloneElementsWithRefs(refs, children) ?? [];
  let gutters = 0;
  return (
    <View style={style}>
      {insertBetween<ReactNode>(() => {
        gutters += 1;
        return <View key={`gutter-${gutters}`} style={{ width: horizontalGutter }} />;
      }, buttons)}
    </View>
  );
}
