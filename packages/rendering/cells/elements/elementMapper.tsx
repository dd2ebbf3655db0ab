import type { ComponentType, ReactNode } from "react";
import type { CellElement } from "../cellConfiguration";

// biome-ignore lint/suspicious/noExplicitAny: a view tree names elements of every shape
export type ElementMap = Record<string, ComponentType<any>>;

export type DrawElement = (element: CellElement) => ReactNode;

const PARENTS = new Set(["View", "FocusableContainerView", "FocusableView"]);

/** The drawn elements, since the toolkit skips an element that it gets again unchanged. */
export type DrawnElements = WeakMap<CellElement, ReactNode>;

export const mapElementWithKey =
  (draw: DrawElement) =>
  (element: CellElement, index: number): ReactNode =>
    draw(element.key === index ? element : { ...element, key: index });

/** Draws elements with the components that their types name; the extra properties are for focusable views. */
export function elementMapper(
  components: ElementMap,
  extra: object = {},
  drawn: DrawnElements = new WeakMap(),
): DrawElement {
  function draw(element: CellElement): ReactNode {
    if (drawn.has(element)) return drawn.get(element);
    const { type, key, style, props, elements = [] } = element;
    const Component = components[type];
    const isFocusable = type === "FocusableView";
    const allProps = isFocusable ? { ...props, ...extra } : props;
    if (!Component || allProps.hidden) {
      if (!isFocusable) drawn.set(element, null);
      return null;
    }
    const parts = PARENTS.has(type) ? elements : [];
    const children = parts.length > 0 ? parts.map(mapElementWithKey(draw)) : undefined;
    const node = (
      <Component key={key} style={style} {...allProps}>
        {children}
      </Component>
    );
    if (!isFocusable && parts.every((part) => drawn.has(part))) drawn.set(element, node);
    return node;
  }
  return draw;
}
