/*
 * Builds the list of plugins that come with the device, as opposed to those the app adds. The
 * screen components are chosen by whether the device is a television, a shared group follows, and
 * `getPlatformCorePlugins` appends those for televisions or mobiles. The lists come from
 * functions, so the device is asked at the call and not on import.
 */
import generalProvider from "@sunvale/foundation/pipes/v1/generalProvider";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { isTV } from "@sunvale/host/platform";
import { cellInfo } from "@sunvale/plugins/cells/info/plugin";
import { televisionComponents } from "@sunvale/plugins/components/television";
import { favouritesAction } from "@sunvale/plugins/favourites/plugin";
import { searchScreen } from "@sunvale/plugins/search/plugin";
import { defaultTheme } from "@sunvale/plugins/theme/plugin";
import { tvCorePlugins } from "@sunvale/plugins/tv/corePlugins";
import { defaultAppState } from "../plugins/defaultAppState";
import { getMobileParts } from "./mobileParts";

/** The components of screens as the device draws them. */
export const getUIComponents = (): PluginRecord[] =>
  isTV() ? televisionComponents : getMobileParts().phoneComponents;

/** The plugins of every app on every device. */
export function corePlugins(): PluginRecord[] {
  // On a television the full result is `televisionComponents`, these six shared plugins, then
  // `tvCorePlugins`. The entry named for mobile is not filtered out there; `appPlugins` registers
  // the same module as `cell_info_tv`.
  return [
    ...getUIComponents(),
    exportPlugin("generalProvider", generalProvider, "data_source_provider", "general-provider"),
    exportPlugin("Info Cell mobile", cellInfo, "cell_builder", "cell_info_mobile"),
    exportPlugin("Kiteframe Base Theme", defaultTheme, "general", "default-theme"),
    exportPlugin("Search Screen", searchScreen, "general", "kf_search_screen"),
    exportPlugin(
      "Kiteframe Default App State",
      defaultAppState,
      "general",
      "kiteframe-default-app-state",
    ),
    exportPlugin("localFavourites", favouritesAction, "general", "local_storage_favourites_action"),
  ];
}

/** The core plugins of the device that the app runs on. */
export const getPlatformCorePlugins = (): PluginRecord[] => [
  ...corePlugins(),
  ...(isTV() ? tvCorePlugins : getMobileParts().mobileCorePlugins),
];
