import type { Store } from "redux";
import type { StoreAction, StoreState } from "./model";

/** An action that receives the store's dispatch and state, and returns its own result. */
export type StoreOperation<Result> = (
  dispatch: StoreDispatch,
  getState: () => StoreState,
) => Result;

export interface StoreDispatch {
  <Result>(operation: StoreOperation<Result>): Result;
  <Action extends StoreAction>(action: Action): Action;
  <Result, Action extends StoreAction>(action: Action | StoreOperation<Result>): Action | Result;
}

export type OrvoStore = Store<StoreState, StoreAction> & { dispatch: StoreDispatch };

type ReadableStore = Pick<OrvoStore, "getState" | "subscribe">;

let current: ReadableStore | undefined;

function read(): ReadableStore {
  if (!current) throw new Error("The store is read before it is created");
  return current;
}

function get<Key extends keyof StoreState>(key: Key): StoreState[Key];
function get<Key extends keyof StoreState>(keys: readonly Key[]): Pick<StoreState, Key>;
function get(keys: keyof StoreState | readonly (keyof StoreState)[]): unknown {
  const state = read().getState();
  return typeof keys === "string" ? state[keys] : pickFromState(state, keys);
}

/** The app's only store, for code outside the component tree. */
export const appStore = {
  set(store: ReadableStore): void {
    current = store;
  },
  get,
  /** Resolves as soon as the state fulfils the condition. */
  async until(holds: (state: StoreState) => boolean): Promise<void> {
    const { getState, subscribe } = read();
    if (holds(getState())) return;
    await new Promise<void>((resolve) => {
      const unsubscribe = subscribe(() => {
        if (!holds(getState())) return;
        unsubscribe();
        resolve();
      });
    });
  },
};

/** The named members of the state; members that do not exist are left out. */
export function pickFromState<Key extends keyof StoreState>(
  state: StoreState,
  keys: readonly Key[],
): Pick<StoreState, Key> {
  const picked: Partial<StoreState> = {};
  for (const key of keys) if (key in state) copyMember(picked, state, key);
  return picked as Pick<StoreState, Key>;
}

function copyMember<Key extends keyof StoreState>(
  target: Partial<StoreState>,
  source: StoreState,
  key: Key,
) {
  target[key] = source[key];
}
