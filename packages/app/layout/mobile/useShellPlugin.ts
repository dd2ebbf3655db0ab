/*
 * Finds the plugin that draws the bar or the menu of the active screen. The category picks a
 * record from that screen's navigations, the record picks a plugin from the store, and null tells
 * the caller to draw nothing.
 */
import type { NavigationRecord } from "@sunvale/config/formats";
import {
  findNavigation,
  getNavigationProps,
  type NavigationProps,
  resolveNavigationPlugin,
} from "@sunvale/foundation/navigation/navBar";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";

/** A screen's navigation of one category, and the module of the plugin that draws it. */
export interface ShellPlugin {
  /**
   * Not checked here: whoever draws it must first test that it is a component, as NavBarArea does.
   */
  module: unknown;
  navigation: NavigationRecord;
  navigationProps: NavigationProps | null;
}

export function useShellPlugin(category: "nav_bar" | "menu"): ShellPlugin | null {
  const navigator = useNavigation();
  const { plugins } = usePickFromState("plugins");
  const navigations = navigator.activeRiver?.navigations;
  const navigation = findNavigation(category, navigations);
  const plugin = navigation && resolveNavigationPlugin({ category, navigations, plugins });
  if (!plugin) return null;
  const navigationProps = getNavigationProps({ navigator, category });
  return { module: plugin.module, navigation, navigationProps };
}
