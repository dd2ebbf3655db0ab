import type { LayoutScreen } from "@sunvale/config/formats";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { OFFLINE_EXPERIENCE } from "../plugins/offline/identifier";
import type { Navigation } from "./navigation";

interface OfflineChecksProps {
  navigation: Navigation;
  activeRiver: LayoutScreen | undefined;
}

const isOperation = (value: unknown): value is Operation => typeof value === "function";

function PluginChecks({
  navigation,
  activeRiver,
  useOfflineNavigation,
  useOfflineAlert,
}: OfflineChecksProps & { useOfflineNavigation?: Operation; useOfflineAlert?: Operation }) {
  const guard = useOfflineNavigation?.(activeRiver);
  const alert = useOfflineAlert?.();
  navigation.offline.isAllowed = isOperation(guard)
    ? (item, action) => guard(item, action) !== false
    : undefined;
  navigation.offline.alert = isOperation(alert) ? (retry) => void alert(retry) : undefined;
  return null;
}

/** Passes the offline plugin's decisions on to the navigation, if the app has that plugin. */
export function OfflineChecks(props: OfflineChecksProps) {
  const { plugins } = usePickFromState("plugins");
  const plugin = Array.from(plugins).find(({ identifier }) => identifier === OFFLINE_EXPERIENCE);
  if (!plugin) return null;
  return (
    <PluginChecks
      {...props}
      useOfflineAlert={moduleOperation(plugin.module, "useOfflineAlert")}
      useOfflineNavigation={moduleOperation(plugin.module, "useOfflineNavigation")}
    />
  );
}
