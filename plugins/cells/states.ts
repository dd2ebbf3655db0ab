import type { CellState } from "@sunvale/rendering/model";

export const ifElseFocused = <Value>(state: CellState, focused: Value, normal: Value) =>
  state === "focused" ? focused : normal;

/** No value stands in for another: one that is unset stays unset in its state. */
export function ifElseFocusedSelected<Value>(
  state: CellState,
  focused: Value,
  selected: Value,
  focusedSelected: Value,
  normal: Value,
): Value {
  const values = { focused, selected, focused_selected: focusedSelected, default: normal };
  return values[state];
}
