import { memberOf } from "@sunvale/foundation/values/memberOf";

/** Headers take no focus; they scroll with the component below them. */
export const NON_FOCUSABLE_COMPONENTS: readonly unknown[] = ["group-info-kf"];

/** Whether the focus may enter a UI component of this type. */
export const isFocusable = (component: unknown): boolean =>
  !NON_FOCUSABLE_COMPONENTS.includes(memberOf(component, "component_type"));
