import { type ReactNode, useContext, useMemo } from "react";
import { FocusScopeContext } from "./Touchable";

interface FocusableGroupProps {
  id: string;
  children?: ReactNode;
  /** Apple TV's own focus reads the rest. */
  [property: string]: unknown;
}

/** Names an area of the screen; it draws nothing of its own. */
export function FocusableGroup({ id, children }: FocusableGroupProps) {
  const parent = useContext(FocusScopeContext);
  const scope = useMemo(() => ({ parent, groupId: id }), [parent, id]);
  return <FocusScopeContext value={scope}>{children}</FocusScopeContext>;
}
