import generalProvider from "@sunvale/foundation/pipes/v1/generalProvider";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { platformSelect } from "@sunvale/host/platform";
import { cellInfo } from "@sunvale/plugins/cells/info/plugin";
import { Grid } from "@sunvale/plugins/components/grid/plugin";
import { Group } from "@sunvale/plugins/components/group/plugin";
import { GroupInfo } from "@sunvale/plugins/components/group-info/plugin";
import { Hero } from "@sunvale/plugins/components/hero/plugin";
import { HorizontalList } from "@sunvale/plugins/components/horizontal-list/plugin";
import { List } from "@sunvale/plugins/components/list/plugin";
import { continueWatching } from "@sunvale/plugins/continue-watching/plugin";
import { favouritesAction } from "@sunvale/plugins/favourites/plugin";
import { searchScreen } from "@sunvale/plugins/search/plugin";
import { defaultTheme } from "@sunvale/plugins/theme/plugin";
import { tvCorePlugins } from "@sunvale/plugins/tv/corePlugins";
import { defaultAppState } from "../plugins/defaultAppState";
import { offlineExperience } from "../plugins/offline/plugin";

/** What every app has, whatever its device. */
export const corePlugins: PluginRecord[] = [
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

export const mobileCorePlugins: PluginRecord[] = [
  exportPlugin("OfflineExperience", offlineExperience, "general", "offline-experience"),
  exportPlugin("Continue Watching", continueWatching, "general", "continue-watching"),
];

/** The core plugins of the device that the app runs on. */
export const getPlatformCorePlugins = (): PluginRecord[] => [
  ...corePlugins,
  ...(platformSelect({
    ios: mobileCorePlugins,
    android: mobileCorePlugins,
    default: tvCorePlugins,
  }) ?? []),
];
