import { findParent, OrvoPipesEntryContext } from "@sunvale/foundation/contexts/entryContext";
import {
  allowedOrientationsForScreen,
  useGetScreenOrientation,
} from "@sunvale/foundation/device/orientation";
import { registerHookRunner } from "@sunvale/foundation/navigation/hookRunnerPort";
import { useBackHandler, useContentTypes } from "@sunvale/foundation/navigation/hooks";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { NavigationContext } from "@sunvale/foundation/navigation/navigationContext";
import { useConnectionInfo } from "@sunvale/foundation/network/connection";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { isAndroidTVPlatform, isWeb } from "@sunvale/host/platform";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails, isInContent } from "@sunvale/rendering/focus/focusTrails";
import { hasPointerFocus } from "@sunvale/rendering/focus/pointer";
import type { FocusElement } from "@sunvale/rendering/model";
import {
  type ComponentType,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from "react";
import { HooksManager } from "./hooks/hooksManager";
import { createNavigation, type NavigationSources } from "./navigation";
import { inPlaceOfHome } from "./navigationStore";
import { createNavigator } from "./navigator";
import { OfflineChecks } from "./OfflineChecks";
import { activeRiverSelector } from "./selectors";

registerHookRunner(HooksManager);

/** The element that had the focus when the viewer asked for the next screen. */
let opener: FocusElement | null | undefined;

/**
 * Whether the focus is in the menu, and the viewer has not moved it since they asked for the next screen. While a link
 * is looked up, nothing has the focus.
 */
function isMenuBehind(): boolean {
  const { focused } = focusManager;
  return focused !== null && !isInContent(focused) && (!opener || opener === focused);
}

const focusOfScreens: Parameters<typeof createNavigation>[1] = {
  onRequest() {
    opener = focusManager.focused;
    focusTrails.mark(opener, hasPointerFocus());
  },
  onLeave(previous, next) {
    const kept = next.stack.mainStack.map(({ key }) => key);
    focusTrails.change({ from: previous.location.key, to: next.location.key, kept });
    // The focused element disappears with its screen.
    if (isAndroidTVPlatform() || (isWeb() && isMenuBehind())) focusManager.resetFocus();
    opener = undefined;
  },
};

/** Holds the navigation's state, and gives all screens the same navigator. */
export function NavigationProvider({ children }: { children?: ReactNode }) {
  const { appData, rivers, plugins, pluginConfigurations, appState } = usePickFromState([
    "appData",
    "rivers",
    "plugins",
    "pluginConfigurations",
    "appState",
  ]);
  const sources: NavigationSources = {
    layoutVersion: appData.layoutVersion ?? "v1",
    rivers,
    plugins,
    pluginConfigurations,
    contentTypes: useContentTypes(),
    isOnline: useConnectionInfo(true),
  };
  const entries = useContext(OrvoPipesEntryContext.StoreContext);
  const [navigation] = useState(() => createNavigation(sources, focusOfScreens));
  navigation.setSources(sources);
  const record = useSyncExternalStore(navigation.store.subscribe, navigation.store.get);
  const { navigation: state, modal, startUpHooks } = record;
  const { pathname } = state.location;

  const orientation = useGetScreenOrientation(activeRiverSelector({ pathname, rivers }));
  const { appLaunched } = appState;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the navigator is built anew when what it shows has changed
  const navigator = useMemo<Navigator>(
    () =>
      createNavigator(navigation, {
        getOpener: (route) => findParent(entries.context, route),
        restoreOrientation: () => allowedOrientationsForScreen(orientation),
      }),
    [
      navigation,
      entries,
      state,
      modal,
      startUpHooks,
      inPlaceOfHome(record),
      rivers,
      plugins,
      appLaunched,
    ],
  );

  useEffect(() => {
    if (appLaunched && pathname === "/") navigation.launch();
  }, [appLaunched, pathname, navigation]);
  useEffect(() => navigation.dispose, [navigation]);
  useBackHandler(navigation.takeBack);

  return (
    <NavigationContext.Provider value={navigator}>
      <OfflineChecks activeRiver={navigator.activeRiver} navigation={navigation} />
      {children}
    </NavigationContext.Provider>
  );
}

export const withNavigationProvider = <Props extends object>(Component: ComponentType<Props>) =>
  function WithNavigation(props: Props) {
    return (
      <NavigationProvider>
        <Component {...props} />
      </NavigationProvider>
    );
  };
