import { memberOf } from "@sunvale/foundation/values/memberOf";

/** Headers: they stand above what takes the focus, and scroll away with it. */
export const NON_FOCUSABLE_COMPONENTS: readonly unknown[] = ["group-info-kf"];

/** Whether the focus may enter a UI component of this type. */
export const isFocusable = (component: unknown): boolean =>
  !NON_FOCUSABLE_COMPONENTS.includes(memberOf(component, "component_type"));
