import { type ComponentType, createContext, useContext } from "react";

/** A flag that is set for a part of the component tree. */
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

/** Set for the screens of the video modal, which are not on the app's stack of screens. */
export const {
  useFlag: useModalNavigationContext,
  withProvider: withModalNavigationContextProvider,
} = createFlag();

/** Set for a screen inside another one, such as a tab. */
export const {
  useFlag: useNestedNavigationContext,
  withProvider: withNestedNavigationContextProvider,
} = createFlag();
