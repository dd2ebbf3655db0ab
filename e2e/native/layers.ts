import { isClipping } from "./layout";
import type { ViewNode } from "./model";

/** Any of these properties gives a view a layer. */
const PROPERTIES = [
  "nativeID",
  "accessible",
  "accessibilityElementsHidden",
  "accessibilityViewIsModal",
  "transform",
  "removeClippedSubviews",
  "elevation",
];

const TOUCHES = /^on(Touch|Click|Pointer|Responder|(Start|Move)ShouldSetResponder)/;

/**
 * Whether a view has a layer of its own, as React Native decides it (`ViewShadowNode.cpp`). What is inside any other
 * view shares a layer with the view's neighbours, and its `zIndex` counts among them.
 */
export function isLayer(node: ViewNode): boolean {
  const { name, props } = node;
  return (
    name !== "RCTView" ||
    props.collapsable === false ||
    props.pointerEvents === "none" ||
    props.pointerEvents === "box-only" ||
    props.isolation === "isolate" ||
    (props.opacity ?? 1) !== 1 ||
    typeof props.zIndex === "number" ||
    isClipping(node) ||
    Object.keys(props).some(
      (key) => Boolean(props[key]) && (PROPERTIES.includes(key) || TOUCHES.test(key)),
    )
  );
}
