/*
 * Reads the navigation context in a wrapper and hands it on as a property, which the wrapper's own
 * type therefore omits.
 */
import type { ComponentType, FunctionComponent } from "react";
import type { Navigator } from "./model";
import { useNavigation } from "./navigationContext";

/** Draws a component with the current navigator among its properties. */
export function withNavigator<Props extends object>(
  Component: ComponentType<Props>,
): FunctionComponent<Omit<Props, "navigator">> {
  function WithNavigator(props: Omit<Props, "navigator">) {
    const navigator: Navigator = useNavigation();
    // `navigator` follows the spread, so it wins over one that a parent passes regardless.
    return <Component {...(props as Props)} navigator={navigator} />;
  }
  WithNavigator.displayName = `WithNavigator(${Component.displayName ?? Component.name})`;
  return WithNavigator;
}
