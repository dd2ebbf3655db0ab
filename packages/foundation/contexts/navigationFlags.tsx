import { type ComponentType, createContext, useContext } from "react";

/** Marks a subtree. */
function createFlag() {
  const Context = createContext(false);
  return {
    useFlag: () => useContext(Context),
    withProvider:
      <Props extends object>(Component: ComponentType<Props>): ComponentType<Props> =>
      (props) => (
        <Context value={true}>
          <Component {...props} />
        </Context>
      ),
  };
}

/** The screens of the video modal lie over the app, beside its stack of screens. */
export const {
  useFlag: useModalNavigationContext,
  withProvider: withModalNavigationContextProvider,
} = createFlag();

/** The screen lies within another one, as a tab does. */
export const {
  useFlag: useNestedNavigationContext,
  withProvider: withNestedNavigationContextProvider,
} = createFlag();
