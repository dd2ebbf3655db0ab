import type { CellState } from "@sunvale/rendering/model";

export const ifElseFocused = <Value>(state: CellState, focused: Value, normal: Value) =>
  state === "focused" ? focused : normal;

/** The value for a cell's state. An unset one is not replaced by that of another state. */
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
