import type { ComponentType } from "react";
import { withNavigator } from "../navigation/withNavigator";
import { type ConnectedProps, type ConnectorProps, orvoPipesDataConnector } from "./dataConnector";

type Decorator = <Props extends ConnectorProps & Partial<ConnectedProps>>(
  Component: ComponentType<Props>,
) => ComponentType<Props>;

export type DecoratorName = "orvoPipes" | "withNavigator";

const DECORATORS: Record<DecoratorName, Decorator> = {
  orvoPipes: orvoPipesDataConnector,
  withNavigator,
};

const DEFAULT_DECORATORS: readonly DecoratorName[] = ["orvoPipes", "withNavigator"];

/** Wraps a UI component in decorators, with the first one outermost. By default it gets its feed and the navigator. */
export const applyDecorators = <Props extends ConnectorProps & Partial<ConnectedProps>>(
  Component: ComponentType<Props>,
  names: readonly DecoratorName[] = DEFAULT_DECORATORS,
): ComponentType<Props> =>
  names.reduceRight<ComponentType<Props>>((inner, name) => DECORATORS[name](inner), Component);
