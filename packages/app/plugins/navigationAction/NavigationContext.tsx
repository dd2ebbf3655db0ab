import { OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { provideAround } from "@sunvale/rendering/actions/provideAround";
import { createContext, type ReactNode, useMemo } from "react";
import { getManifest, NAVIGATION_ACTION } from "./manifest";

export interface NavigationActionValue {
  invokeAction: (entry: FeedEntry) => void;
  initialEntryState?: () => {
    state: -1;
    label: { label_1: unknown; label_2: unknown };
    asset: { default: unknown; focused: unknown; pressed: unknown };
  };
}

export const NavigationContext = createContext<NavigationActionValue>({ invokeAction: () => {} });

/** Adds a button to cells that opens the cell's entry. */
function NavigationAction({ children }: { children?: ReactNode }) {
  const { configurationFields, localizations } = usePluginConfiguration(
    NAVIGATION_ACTION,
    getManifest(),
  );
  const { currentRoute, push } = useNavigation();
  const [, setEntryContext] = OrvoPipesEntryContext.useOrvoPipesContext(currentRoute);

  const value = useMemo<NavigationActionValue>(() => {
    const { default_asset, focused_asset, pressed_asset } = configurationFields;
    const { label_1, label_2 } = localizations;
    return {
      invokeAction(entry) {
        // The screen that opens reads its entry there.
        setEntryContext(entry);
        push(entry);
      },
      initialEntryState: () => ({
        state: -1,
        label: { label_1, label_2 },
        asset: { default: default_asset, focused: focused_asset, pressed: pressed_asset },
      }),
    };
  }, [configurationFields, localizations, push, setEntryContext]);

  return <NavigationContext.Provider value={value}>{children}</NavigationContext.Provider>;
}

export const NavigationContextProvider = provideAround(NavigationAction);

export const navigationAction = {
  actionName: "navigation",
  contextProvider: NavigationContextProvider,
  context: NavigationContext,
};
