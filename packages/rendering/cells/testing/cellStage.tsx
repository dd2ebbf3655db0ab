/*
 * Puts cells into the contexts they read: a store with localizations, a navigator with a screen,
 * and action plugins. The store and the plugins are made during the first drawing and then stay
 * the same, so a later change of the language or the actions has no effect; mount a new stage
 * instead.
 */
import { createOrvoStore } from "@sunvale/foundation/createStore";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext } from "@sunvale/foundation/navigation/navigationContext";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { createContext, type ReactNode, useState } from "react";
import { Provider } from "react-redux";
import { ActionsContext } from "../../actions/actionsContext";
import type { ActionContextValue } from "../../actions/useActions";

/** The surroundings that cells need: a screen, a language, and action plugins by their identifiers. */
export function CellStage({
  language = "en",
  actions = {},
  children,
}: {
  language?: string;
  /**
   * The keys become the names and identifiers of the plugins, and the keys under which the context
   * lists them.
   */
  actions?: Record<string, ActionContextValue>;
  children: ReactNode;
}) {
  const [store] = useState(() => {
    const created = createOrvoStore();
    const remoteConfigurations = { localizations: { [language]: {} } };
    loadAppContextData(created.dispatch, { remoteConfigurations });
    return created;
  });
  const [plugins] = useState(() =>
    Object.entries(actions).map(([identifier, action]): [string, PluginRecord] => {
      // The action is the default value of its own context, so it can be read without a provider
      // around the cells.
      const module = { context: createContext(action) };
      return [identifier, { name: identifier, identifier, type: "action", module }];
    }),
  );
  // Only the screen is filled in, and the cast below hides that from the type checker; a cell that
  // uses other parts of the navigator needs them added here.
  const navigator: Partial<Navigator> = { screenData: { id: "stage" } };
  return (
    <Provider store={store}>
      <NavigationContext value={navigator as Navigator}>
        <ActionsContext value={{ actions: Object.fromEntries(plugins) }}>{children}</ActionsContext>
      </NavigationContext>
    </Provider>
  );
}
