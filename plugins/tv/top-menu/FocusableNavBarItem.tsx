/*
 * Wraps a group of menu items in a Focusable that notifies the top menu's focus manager when it
 * receives the focus.
 */
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { topMenuFocusManager } from "@sunvale/rendering/focus/topMenuFocus";
import type { FocusElement, FocusNeighbours } from "@sunvale/rendering/model";
import type { ReactNode, RefObject } from "react";

interface FocusableNavBarItemProps extends FocusNeighbours {
  id: string;
  ref: RefObject<FocusElement | null>;
  hasFocusableChildren: boolean;
  parentFocus: FocusNeighbours;
  children: (focused: boolean, parentFocus: FocusNeighbours) => ReactNode;
}

/** Makes a group of items focusable, if it has an item that can get the focus. */
export function FocusableNavBarItem({
  id,
  ref,
  hasFocusableChildren,
  parentFocus,
  children,
  ...neighbours
}: FocusableNavBarItemProps) {
  // Such a group is drawn as unfocused and with the outer neighbours, so no Focusable exists under
  // its id and the ref is not set here.
  if (!hasFocusableChildren) return children(false, parentFocus);
  return (
    <Focusable
      {...neighbours}
      id={id}
      onFocus={topMenuFocusManager.postTopMenuReceivedFocus}
      ref={ref}
    >
      {children}
    </Focusable>
  );
}
