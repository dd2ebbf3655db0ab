import {
  type ComponentType,
  type Context,
  createContext,
  type ReactNode,
  type SetStateAction,
  useContext,
  useMemo,
  useState,
  useSyncExternalStore,
} from "react";

interface Held<State> {
  readonly context: State;
  /** Takes the new context, or a function that makes it from the current one. */
  setContext(change: SetStateAction<State>): void;
}

/** The state of a provider. The object never changes, so its readers are not drawn again for each change. */
export interface PipesContextStore<State> extends Held<State> {
  subscribe(listener: () => void): () => void;
}

export interface PipesContext<State, Arguments extends unknown[], Selected, Written> {
  /** For components that are drawn again after each change. */
  Context: Context<Held<State>>;
  /** For those that only need the state when something happens. */
  StoreContext: Context<PipesContextStore<State>>;
  Provider: ComponentType<{ children?: ReactNode }>;
  withProvider<Props extends object>(Component: ComponentType<Props>): ComponentType<Props>;
  useOrvoPipesContext(...parameters: Arguments): readonly [Selected, (value: Written) => void];
}

interface Options<State, Arguments extends unknown[], Selected, Written> {
  /** Selects the value for a reader. */
  selector: (context: State, ...parameters: Arguments) => Selected;
  /** Makes the context to store from a written value. */
  prepareContext: (value: Written, context: State, ...parameters: Arguments) => State;
}

function createContextStore(initial: unknown): PipesContextStore<unknown> {
  let context = initial;
  const listeners = new Set<() => void>();
  return {
    get context() {
      return context;
    },
    setContext(change) {
      const next: unknown = typeof change === "function" ? change(context) : change;
      if (Object.is(next, context)) return;
      context = next;
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** A value that fills the placeholders of feed addresses, provided to a subtree. */
export function createOrvoPipesContext<State>(
  initial: Held<State>,
): PipesContext<State, [], State, State>;
export function createOrvoPipesContext<State, Arguments extends unknown[], Selected, Written>(
  initial: Held<State>,
  options: Options<State, Arguments, Selected, Written>,
): PipesContext<State, Arguments, Selected, Written>;
export function createOrvoPipesContext(
  initial: Held<unknown>,
  {
    selector = (context) => context,
    prepareContext = (value) => value,
  }: Partial<Options<unknown, unknown[], unknown, unknown>> = {},
): PipesContext<unknown, unknown[], unknown, unknown> {
  const Context = createContext(initial);
  const StoreContext = createContext<PipesContextStore<unknown>>({
    ...initial,
    subscribe: () => () => {},
  });
  const withProvider =
    <Props extends object>(Component: ComponentType<Props>) =>
    (props: Props) => (
      <StoreProvider contexts={{ Context, StoreContext }} initial={initial.context}>
        <Component {...props} />
      </StoreProvider>
    );
  return {
    Context,
    StoreContext,
    Provider: withProvider(Children),
    withProvider,
    useOrvoPipesContext: (...parameters) =>
      usePipesContext(StoreContext, { selector, prepareContext }, parameters),
  };
}

const Children = ({ children }: { children?: ReactNode }) => children;

function StoreProvider({
  contexts: { Context, StoreContext },
  initial,
  children,
}: {
  contexts: Pick<PipesContext<unknown, unknown[], unknown, unknown>, "Context" | "StoreContext">;
  initial: unknown;
  children?: ReactNode;
}) {
  const [store] = useState(() => createContextStore(initial));
  const read = () => store.context;
  const context = useSyncExternalStore(store.subscribe, read, read);
  const held = useMemo(() => ({ context, setContext: store.setContext }), [context, store]);
  return (
    <StoreContext value={store}>
      <Context value={held}>{children}</Context>
    </StoreContext>
  );
}

function usePipesContext(
  StoreContext: Context<PipesContextStore<unknown>>,
  { selector, prepareContext }: Options<unknown, unknown[], unknown, unknown>,
  parameters: unknown[],
) {
  const store = useContext(StoreContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the parameters count by their text
  const { read, write } = useMemo(() => {
    // Another object for the same context would redraw the reader without end.
    let last: { context: unknown; selected: unknown } | undefined;
    return {
      read() {
        const { context } = store;
        if (!last || !Object.is(last.context, context)) {
          last = { context, selected: selector(context, ...parameters) };
        }
        return last.selected;
      },
      write: (value: unknown) =>
        store.setContext((current: unknown) => prepareContext(value, current, ...parameters)),
    };
  }, [store, parameters.join("-")]);
  return [useSyncExternalStore(store.subscribe, read, read), write] as const;
}
