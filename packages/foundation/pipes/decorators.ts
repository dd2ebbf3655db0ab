import type { ComponentType } from "react";
import { withNavigator } from "../navigation/withNavigator";
import { type ConnectedProps, type ConnectorProps, orvoPipesDataConnector } from "./dataConnector";

export type DecoratorName = "orvoPipes" | "withNavigator";

type Decorator = <Props extends ConnectorProps & Partial<ConnectedProps>>(
  Component: ComponentType<Props>,
) => ComponentType<Props>;

const DECORATORS: Record<DecoratorName, Decorator> = {
  orvoPipes: orvoPipesDataConnector,
  withNavigator,
};

const DEFAULT_DECORATORS: readonly DecoratorName[] = ["orvoPipes", "withNavigator"];

/** A new wrapper would be a new component: whatever it draws would start afresh and load again. */
const decorated = new WeakMap<object, Map<string, unknown>>();

/** Wraps a UI component, the first decorator outermost; by default it gets its feed and the navigator. */
export function applyDecorators<Props extends ConnectorProps & Partial<ConnectedProps>>(
  Component: ComponentType<Props>,
  names: readonly DecoratorName[] = DEFAULT_DECORATORS,
): ComponentType<Props> {
  const known = decorated.get(Component) ?? new Map<string, unknown>();
  decorated.set(Component, known);
  const key = names.join();
  const wrapped =
    known.get(key) ??
    names.reduceRight<ComponentType<Props>>((inner, name) => DECORATORS[name](inner), Component);
  known.set(key, wrapped);
  return wrapped as ComponentType<Props>;
}
