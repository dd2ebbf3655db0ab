import generalProvider from "@sunvale/foundation/pipes/v1/generalProvider";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { isTV } from "@sunvale/host/platform";
import { cellInfo } from "@sunvale/plugins/cells/info/plugin";
import { favouritesAction } from "@sunvale/plugins/favourites/plugin";
import { searchScreen } from "@sunvale/plugins/search/plugin";
import { defaultTheme } from "@sunvale/plugins/theme/plugin";
import { tvCorePlugins } from "@sunvale/plugins/tv/corePlugins";
import { defaultAppState } from "../plugins/defaultAppState";
import { getMobileParts } from "./mobileParts";
import { tvComponents, type UIComponents } from "./tvComponents";

/** The components of screens as the device draws them. */
export const getUIComponents = (): UIComponents =>
  isTV() ? tvComponents : getMobileParts().uiComponents;

/** What every app has, whatever its device. */
function corePlugins(): PluginRecord[] {
  const { HorizontalList, Group, Grid, List, GroupInfo, Hero } = getUIComponents();
  return [
    exportPlugin("HorizontalList", HorizontalList, "ui_component", "horizontal_list_kf"),
    exportPlugin("Group", Group, "ui_component", "group-kf"),
    exportPlugin("Grid", Grid, "ui_component", "grid-kf"),
    exportPlugin("List", List, "ui_component", "list-kf"),
    exportPlugin("GroupInfo", GroupInfo, "ui_component", "group-info-kf"),
    exportPlugin("Hero", Hero, "ui_component", "hero-kf"),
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
