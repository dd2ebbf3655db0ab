/*
 * Builds a context from a record of defaults, with a setter derived from each key. A provider
 * keeps the values in its state and passes each write through the validator before storing it.
 * Consumers get values and setters merged into one object, either from the context or as
 * properties.
 */
import {
  type ComponentType,
  type Context,
  createContext,
  type ReactNode,
  useContext,
  useMemo,
  useState,
} from "react";
import { utilsLogger } from "../logging/loggers";

/**
 * The type must follow the same naming as `createSetters`, which builds these names at run time.
 */
type Setters<Values> = {
  [Name in keyof Values & string as `set${Capitalize<Name>}`]: (value: Values[Name]) => void;
};

/** Every value under its name, each with a setter, as in `displayState` and `setDisplayState`. */
export type ValidatedValue<Values> = Values & Setters<Values>;

export interface ValidatedContext<Values> {
  baseContext: Context<ValidatedValue<Values>>;
  withProvider<Props extends object>(Component: ComponentType<Props>): ComponentType<Props>;
  /** Passes the values and their setters to the component as properties. */
  withConsumer<Props extends object>(
    Component: ComponentType<Props>,
  ): ComponentType<Omit<Props, keyof ValidatedValue<Values>>>;
}

type Validator = (member: { property: string; value: unknown }) => boolean;

const logger = utilsLogger.addSubsystem("contexts");

/** Values that a component shares with its descendants. A value that the validator refuses is ignored. */
export function createValidatedContext<Values extends object>(
  defaults: Values,
  validate: Validator = () => true,
): ValidatedContext<Values> {
  // Readers without a provider get the defaults, and setters that do nothing.
  const baseContext = createContext({ ...defaults, ...createSetters(defaults, () => {}) });
  return {
    baseContext,
    withProvider: (Component) => (props) => (
      <Provider Context={baseContext} defaults={defaults} validate={validate}>
        <Component {...props} />
      </Provider>
    ),
    withConsumer<Props extends object>(Component: ComponentType<Props>) {
      return (own: Omit<Props, keyof ValidatedValue<Values>>) => {
        // The context comes last, so it wins over a property of the same name.
        const props: object = { ...own, ...useContext(baseContext) };
        return <Component {...(props as Props)} />;
      };
    },
  };
}

interface ProviderProps<Values> {
  Context: Context<ValidatedValue<Values>>;
  defaults: Values;
  validate: Validator;
  children: ReactNode;
}

function Provider<Values extends object>(props: ProviderProps<Values>) {
  const { Context, defaults, validate, children } = props;
  const [values, setValues] = useState(defaults);
  const set = (property: string, value: unknown) => {
    if (!validate({ property, value })) {
      logger.warning(`The context refuses this value of ${property}`);
      return;
    }
    // An equal value returns the current record, so React has nothing to redraw. Storing values
    // inside a record also lets a value be a function, which React would call if it were the state
    // itself.
    setValues((current) =>
      Object.is(Reflect.get(current, property), value)
        ? current
        : { ...current, [property]: value },
    );
  };
  // The setters must never change, because effects depend on them.
  const [setters] = useState(() => createSetters(defaults, set));
  // The same object is shared until a value changes, so a redraw of the provider alone does not
  // redraw its readers.
  const shared = useMemo(() => ({ ...values, ...setters }), [values, setters]);
  return <Context value={shared}>{children}</Context>;
}

/**
 * Only keys present in the defaults get a setter, so an optional value must be listed there, even
 * as undefined. Only the first letter changes: `resetHudTimer` gives `setResetHudTimer`.
 */
function createSetters<Values extends object>(
  defaults: Values,
  set: (property: string, value: unknown) => void,
): Setters<Values> {
  const setters: object = Object.fromEntries(
    Object.keys(defaults).map((name) => [
      `set${name.charAt(0).toUpperCase()}${name.slice(1)}`,
      (value: unknown) => set(name, value),
    ]),
  );
  return setters as Setters<Values>;
}
