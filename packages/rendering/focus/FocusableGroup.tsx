import { type ReactNode, useContext, useMemo } from "react";
import { type GroupOptions, getSystemFocus } from "./systemFocus";
import { FocusScopeContext } from "./Touchable";

interface FocusableGroupProps extends GroupOptions {
  id: string;
  children?: ReactNode;
  /** Other properties are ignored. */
  [property: string]: unknown;
}

/** Names an area of the screen; it draws nothing of its own. */
export function FocusableGroup({ id, children, ...options }: FocusableGroupProps) {
  const parent = useContext(FocusScopeContext);
  const scope = useMemo(() => ({ parent, groupId: id }), [parent, id]);
  const Frame = getSystemFocus()?.GroupFrame;
  return (
    <FocusScopeContext value={scope}>
      {Frame ? (
        <Frame options={options} scope={scope}>
          {children}
        </Frame>
      ) : (
        children
      )}
    </FocusScopeContext>
  );
}
