import {
  Children,
  cloneElement,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
} from "react";
import type { FocusElement, FocusTarget } from "../model";

type Element = ReactElement<{
  children?: ReactNode;
  state?: string;
  nextFocusLeft?: FocusTarget;
  nextFocusRight?: FocusTarget;
  ref?: Ref<FocusElement>;
}>;

const isElement = (child: ReactNode): child is Element => isValidElement(child);

/** Returns undefined if there are no children. */
function mapElements(children: ReactNode, copy: (element: Element, index: number) => Element) {
  const elements = Children.toArray(children).filter(isElement);
  return elements.length > 0 ? elements.map(copy) : undefined;
}

export const insertBetween = <Item>(createSeparator: () => Item, list: readonly Item[]): Item[] =>
  list.flatMap((item, index) => (index === 0 ? [item] : [createSeparator(), item]));

/** Tells texts and images, at every depth, whether the button around them has the focus. */
export const recursiveCloneElementsWithState = (
  focused: boolean,
  children: ReactNode,
): Element[] | undefined =>
  mapElements(children, (element) => {
    const inner = recursiveCloneElementsWithState(focused, element.props.children);
    return cloneElement(element, {
      state: focused ? "focused" : "default",
      ...(inner && { children: inner }),
    });
  });

/** Makes the buttons of a row each other's neighbours, in reading order. */
export const cloneElementsWithRefs = (
  refs: readonly { current: FocusElement | null }[],
  children: ReactNode,
): Element[] | undefined =>
  mapElements(children, (element, index) =>
    cloneElement(element, {
      nextFocusLeft: refs[index - 1],
      nextFocusRight: refs[index + 1],
      ref: refs[index],
    }),
  );
