import { type ComponentType, memo } from "react";
import { shallowEqual, useSelector } from "react-redux";
import type { StoreDispatch } from "./appStore";
import { deprecationWarnings } from "./deprecatedKeys";
import type { StoreState } from "./model";
import { type BoundActions, useActions, useStoreDispatch } from "./storeHooks";

type NoActions = Record<never, never>;

/** Gives a component the selected state, the action creators bound to the store, and `dispatch`. */
export function connectToStore<Selected extends object, Creators extends object = NoActions>(
  selector: (state: StoreState, ownProps: object) => Selected,
  creators?: Creators,
) {
  type Added = Selected & BoundActions<Creators> & { dispatch: StoreDispatch };

  const select = (state: StoreState, ownProps: object) => {
    const selected = selector(state, ownProps);
    for (const warning of deprecationWarnings(Object.keys(selected))) console.warn(warning);
    return selected;
  };

  return <Props extends object>(Component: ComponentType<Props>) => {
    function Connected(ownProps: Omit<Props, keyof Added>) {
      const selected = useSelector((state: StoreState) => select(state, ownProps), shallowEqual);
      const actions = useActions(creators ?? {});
      const dispatch = useStoreDispatch();
      const props: object = { ...ownProps, ...selected, ...actions, dispatch };
      return <Component {...(props as Props)} />;
    }
    Connected.displayName = `Connected(${Component.displayName ?? Component.name})`;
    return memo(Connected);
  };
}
