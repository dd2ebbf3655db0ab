/*
 * Looks up the component that draws a UI component record, builds the renderer for its cells and
 * hands both to a render function passed as children. Components, plugins and cell styles come
 * from the store through connectToStore, while the record, decorators and styles come from the
 * caller.
 */
import type { CellStyles, ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { findComponentByType } from "@sunvale/foundation/plugins/lookup";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import type { ComponentsByName } from "@sunvale/foundation/store/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { type ComponentType, type ReactNode, useState } from "react";
import { CellRendererResolver } from "../cells/CellRendererResolver";
import type { CellRenderer, UIComponentProps } from "../model";
import { componentResolverLogger } from "./loggers";

type UIComponent = ComponentType<UIComponentProps>;
export type Decorator = (Component: UIComponent) => UIComponent;

interface ComponentResolverProps {
  component: UIComponentRecord;
  decorators: Decorator | Decorator[];
  styles?: ConfigurationValues;
  children: (Component: UIComponent, CellRenderer: CellRenderer) => ReactNode;
  components: ComponentsByName;
  plugins: PluginList;
  cellStyles: CellStyles;
}

/** Finds the components that draw a record and its cells, once. */
export function ComponentResolverComponent({
  component,
  children,
  ...rest
}: ComponentResolverProps) {
  const isRTL = useIsRTL();
  const theme = useTheme();
  // The initialiser runs on mount only, so a later change of record, decorators, plugins, theme or
  // reading direction leaves the resolved pair as it was; resolving again takes a new mount, for
  // example through another key. Keeping the pair also keeps the component's identity, without
  // which React would remount it and drop its state.
  const [resolved] = useState(() => {
    const { components, plugins, cellStyles, decorators, styles = {} } = rest;
    const { component_type: componentType } = component;
    const Component = findComponentByType({ componentType, components, decorators, plugins });
    if (!Component) {
      componentResolverLogger.warning(
        `Component ${componentType} cannot be found - it is skipped from rendering`,
      );
      // With null stored, the render below returns null and children is not called.
      return null;
    }
    const Cell = CellRendererResolver({ component, plugins, styles, cellStyles, isRTL, theme });
    return { Component, Cell };
  });
  return resolved && children(resolved.Component, resolved.Cell);
}

export const ComponentResolver = connectToStore(({ components, plugins, cellStyles }) => ({
  components,
  plugins,
  cellStyles,
}))(ComponentResolverComponent);
