import { sharedHooksLogger } from "@sunvale/foundation/logging/loggers";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { type Context, createContext, useContext, useEffect } from "react";
import { ActionsContext, type ActionsContextValue } from "./actionsContext";

const logger = sharedHooksLogger.addSubsystem("actions");

/** The state of an action for one entry. */
export interface EntryActionState {
  /** 1 active, 0 inactive, -1 neither. */
  state?: number;
  label?: string | Record<string, string | undefined>;
  asset?: unknown;
}

export interface InvokeOptions {
  updateState: (state: EntryActionState) => void;
}

/** Each action plugin offers some of these. */
export interface ActionContextValue {
  invokeAction?: (entry: FeedEntry, options?: InvokeOptions) => unknown;
  initialEntryState?: (entry: FeedEntry) => EntryActionState | undefined;
  isActionAvailable?: (entry: FeedEntry) => boolean;
  addListener?: (
    id: string | number,
    listener: (state: EntryActionState) => void,
  ) => (() => void) | undefined;
  addListeners?: (
    listener: (change: { entryState: EntryActionState; entry?: FeedEntry }) => void,
  ) => (() => void) | undefined;
  getInitialState?: () => unknown;
  getDecoratedItem?: (entry: FeedEntry) => unknown;
  addDataSourceListener?: (listener: () => void) => (() => void) | undefined;
  addFavourite?: (entry: FeedEntry) => unknown;
  removeFavourite?: (entry: FeedEntry) => unknown;
  masterCell?: { isSelected?: (entry: FeedEntry) => boolean };
  state?: unknown;
}

const Missing = createContext<ActionContextValue | undefined>(undefined);

type ActionContext = Context<ActionContextValue | undefined>;

const isContext = (value: unknown): value is ActionContext => Boolean(memberOf(value, "Provider"));

/** The context in which an action plugin provides its value. */
export function actionContextOf(plugin: unknown): ActionContext | undefined {
  const context = memberOf(memberOf(plugin, "module"), "context");
  return isContext(context) ? context : undefined;
}

/** The value of the action plugin with this identifier, or the values of all plugins without one. */
export function useActions(): ActionsContextValue | undefined;
export function useActions(identifier: string): ActionContextValue | undefined;
export function useActions(
  identifier: string | undefined,
): ActionsContextValue | ActionContextValue | undefined;
export function useActions(identifier?: string) {
  const all = useContext(ActionsContext);
  const actions = all?.actions;
  const plugin = identifier && actions ? Reflect.get(actions, identifier) : undefined;
  const context = actionContextOf(plugin);
  const isMissing = identifier !== undefined && !context;
  const value = useContext(context ?? Missing);
  // biome-ignore lint/correctness/useExhaustiveDependencies: said once per component
  useEffect(() => {
    if (!isMissing) return;
    logger.warning({
      message: `useActions: Couldn't find an action for ${identifier} plugin`,
      data: { actions },
    });
  }, [isMissing]);
  return identifier === undefined ? all : value;
}

/** For elements that may name an action plugin. */
export function useActionPlugin(identifier: string | undefined): ActionContextValue | undefined {
  const value = useActions(identifier);
  return value && !("actions" in value) ? value : undefined;
}
