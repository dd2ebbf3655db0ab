import {
  Children,
  Component,
  type ComponentClass,
  type ComponentType,
  cloneElement,
  createRef,
  isValidElement,
  type ReactNode,
} from "react";

/** Tools for plugins from outside that extend or wrap class components. The app itself uses none of them. */

type Method = (this: unknown, ...parameters: unknown[]) => unknown;
type Methods = Readonly<Record<string, Method>>;

export function isClassComponent(value: unknown): value is ComponentClass {
  const { prototype }: { prototype?: unknown } = Object(value);
  return typeof Object(prototype).render === "function";
}

/** Makes a class component that draws the given component with the same properties. */
export const wrapInClass = <Props extends object>(
  Wrapped: ComponentType<Props>,
): ComponentClass<Props> =>
  class extends Component<Props> {
    override render() {
      return <Wrapped {...this.props} />;
    }
  };

/** Runs a function after the class's method with this name, with the same arguments and instance. */
export const addLifeCycleMethod =
  (name: string, method: Method) =>
  <Class extends { prototype: object }>(Class: Class): Class => {
    const present: unknown = Reflect.get(Class.prototype, name);
    const chained: Method = function (...parameters) {
      if (typeof present === "function") present.apply(this, parameters);
      return method.apply(this, parameters);
    };
    Reflect.set(Class.prototype, name, chained);
    return Class;
  };

export const addLifeCycleMethods =
  (methods: Methods) =>
  <Class extends { prototype: object }>(Class: Class): Class =>
    Object.entries(methods).reduce((each, field) => addLifeCycleMethod(...field)(each), Class);

/** The same for any component: function components are wrapped in a class first. */
export const attachLifeCycleMethods =
  (methods: Methods) =>
  <Props extends object>(Given: ComponentType<Props>): ComponentClass<Props> =>
    addLifeCycleMethods(methods)(isClass(Given) ? Given : wrapInClass(Given));

const isClass = <Props extends object>(
  component: ComponentType<Props>,
): component is ComponentClass<Props> => isClassComponent(component);

/** Copies the children, and replaces their properties by the given ones. */
export const mergeChildrenProps = (children: ReactNode, properties: object): ReactNode =>
  Children.map(children, (child) =>
    isValidElement(child) ? cloneElement(child, properties) : child,
  );

export const createReference = <Value,>() => createRef<Value>();
