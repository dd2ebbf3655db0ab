import type { LayoutScreen } from "@sunvale/config/formats";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { vi } from "vitest";
import { createNavigation, type NavigationSources } from "../navigation";

export const river = (id: string, more: Partial<LayoutScreen> = {}): LayoutScreen => ({
  id,
  type: "general_content",
  plugin_type: "general_content",
  ...more,
});

export const NOWHERE: NavigationItem = { id: "x", screen_type: "", type: { value: "unknown" } };

/** A television's navigation, with timers that the test controls. */
export function startNavigation(plugins: PluginRecord[] = [], screens: LayoutScreen[] = []) {
  vi.useFakeTimers();
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const all = [
    river("home", { home: true }),
    river("gate", { type: "sign-in" }),
    river("series"),
    ...screens,
  ];
  const sources: NavigationSources = {
    layoutVersion: "v2",
    rivers: Object.fromEntries(all.map((screen) => [screen.id, screen])),
    plugins,
    pluginConfigurations: {},
    contentTypes: {},
    isOnline: true,
  };
  const navigation = createNavigation(sources);
  const go = (action: "PUSH" | "REPLACE", item: NavigationItem) => {
    navigation.navigate({ item, action, options: {} });
    vi.advanceTimersByTime(200);
  };
  const routes = () => navigation.getState().stack.mainStack.map(({ route }) => route);
  return { navigation, go, routes };
}
