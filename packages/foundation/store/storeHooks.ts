import { useEffect, useMemo } from "react";
import { shallowEqual, useDispatch, useSelector } from "react-redux";
import { coreLogger } from "../logging/loggers";
import { pickFromState, type StoreDispatch, type StoreOperation } from "./appStore";
import { deprecationWarnings } from "./deprecatedKeys";
import type { StoreAction, StoreState } from "./model";

export const logger = coreLogger.addSubsystem("use-pick-from-state");

type StoreKey = keyof StoreState;

/** The named members of the store; the component is drawn again only when one of them changes. */
export function usePickFromState(): StoreState;
export function usePickFromState<Key extends StoreKey>(
  keys: Key | readonly Key[],
  isEqual?: (left: Pick<StoreState, Key>, right: Pick<StoreState, Key>) => boolean,
): Pick<StoreState, Key>;
export function usePickFromState(
  keys?: StoreKey | readonly StoreKey[],
  isEqual: (left: StoreState, right: StoreState) => boolean = shallowEqual,
) {
  const names = typeof keys === "string" ? [keys] : keys;
  const list = names?.join() ?? "";
  useEffect(() => {
    for (const warning of deprecationWarnings(list.split(","))) logger.warning(warning);
  }, [list]);
  return useSelector(
    (state: StoreState) => (names ? pickFromState(state, names) : { ...state }),
    isEqual,
  );
}

export const useStoreDispatch = (): StoreDispatch => useDispatch();

/** The result of dispatching an action: that of the operation, else the action itself. */
type Dispatched<Action> = Action extends StoreOperation<infer Result> ? Result : Action;

export type BoundActions<Creators> = Creators extends (
  ...parameters: infer Parameters
) => infer Action
  ? (...parameters: Parameters) => Dispatched<Action>
  : { [Name in keyof Creators]: BoundActions<Creators[Name]> };

type Creator = (...parameters: unknown[]) => StoreAction | StoreOperation<unknown> | undefined;

/** A creator may return no action, for example for a feed without a URL. Then nothing is dispatched. */
export function bindActions<Creators extends object>(
  creators: Creators,
  dispatch: StoreDispatch,
): BoundActions<Creators> {
  const bindOne =
    (creator: Creator) =>
    (...parameters: unknown[]) => {
      const action = creator(...parameters);
      return action && dispatch(action);
    };
  const bind = (value: unknown): unknown => {
    if (typeof value === "function") return bindOne(value as Creator);
    if (Array.isArray(value)) return value.map(bind);
    return Object.fromEntries(
      Object.entries(value ?? {}).map(([name, each]) => [name, bind(each)]),
    );
  };
  return bind(creators) as BoundActions<Creators>;
}

/** Binds action creators to the store: a single one, a record or a list. */
export function useActions<Creators extends object>(
  creators: Creators,
  dependencies: readonly unknown[] = [],
): BoundActions<Creators> {
  const dispatch = useStoreDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers pass new records at each draw and say when they differ
  return useMemo(() => bindActions(creators, dispatch), [dispatch, ...dependencies]);
}

export function useStoreBinding<Selected, Creators extends object = Record<never, never>>({
  mapStateToProps,
  actions,
  deps,
}: {
  mapStateToProps: (state: StoreState) => Selected;
  actions?: Creators;
  deps?: readonly unknown[];
}) {
  const dispatch = useStoreDispatch();
  const state = useSelector(mapStateToProps, shallowEqual);
  return { state, dispatch, ...useActions(actions ?? ({} as Creators), deps) };
}
