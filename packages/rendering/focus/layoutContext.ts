import { createValidatedContext } from "@sunvale/foundation/contexts/createValidatedContext";

interface LayoutValues {
  screenFocusBlocked: boolean;
  screenDidLoad: (...parameters: unknown[]) => void;
  screenDidAppear: (...parameters: unknown[]) => void;
  screenFocusedOnItem: (...parameters: unknown[]) => void;
  screenDidDisappear: (...parameters: unknown[]) => void;
}

const noop = () => {};

const DEFAULTS: LayoutValues = {
  screenFocusBlocked: false,
  screenDidLoad: noop,
  screenDidAppear: noop,
  screenFocusedOnItem: noop,
  screenDidDisappear: noop,
};

/**
 * What Apple TV's layout is told by its screens. It is for plugins from outside whose screens report by themselves; the
 * app's own layout follows the system's focus (`tvos/systemFocus.tsx`).
 */
export const LayoutContext = createValidatedContext(
  DEFAULTS,
  ({ property, value }) =>
    Object.hasOwn(DEFAULTS, property) && typeof value === typeof Reflect.get(DEFAULTS, property),
);
