/*
 * Lists the plugins that the app brings along, each as a record of name, module, type and
 * identifier. Most modules are imported directly. The general screen components, such as lists and
 * grids, are instead looked up among those of the running device, so that the same name leads to
 * the television's or the phone's version. The list is built at each call, because that lookup
 * depends on the device.
 */
import { youboraAnalytics } from "@sunvale/foundation/analytics/youbora/plugin";
import { Logger } from "@sunvale/foundation/logging/logger";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { userAccount } from "@sunvale/plugins/account/plugin";
import { cellInfo } from "@sunvale/plugins/cells/info/plugin";
import { continueWatching } from "@sunvale/plugins/continue-watching/plugin";
import { favouritesAction } from "@sunvale/plugins/favourites/plugin";
import { signIn } from "@sunvale/plugins/login/plugin";
import { kiteframePlayer } from "@sunvale/plugins/player/default-player/plugin";
import { advertising } from "@sunvale/plugins/player/hooks/advertising/plugin";
import { videoPreload } from "@sunvale/plugins/player/hooks/video-preload/plugin";
import { playNextOverlay } from "@sunvale/plugins/player/play-next/plugin";
import { searchScreen } from "@sunvale/plugins/search/plugin";
import { defaultTheme } from "@sunvale/plugins/theme/plugin";
import { cell1Tv } from "@sunvale/plugins/tv/cells/cell-1/plugin";
import { cell2Tv } from "@sunvale/plugins/tv/cells/cell-2/plugin";
import { cell3Tv } from "@sunvale/plugins/tv/cells/cell-3/plugin";
import { ScreenPicker } from "@sunvale/plugins/tv/screen-picker/ScreenPicker";
import { TopMenuBar } from "@sunvale/plugins/tv/top-menu/plugin";
import { ContextSetter } from "../plugins/contextSetter/plugin";
import { layoutManager } from "../plugins/layoutManager/plugin";
import { navigationAction } from "../plugins/navigationAction/NavigationContext";
import { getUIComponents } from "./corePlugins";

/** One of the device's own components, under the app's name for it. */
function component(name: string, identifier: string): PluginRecord {
  // Matches the identifier, not the name. For `component("gridKf", "grid-kf")`, the entry with
  // `grid-kf` is sought in `televisionComponents` on a television and in `phoneComponents`
  // elsewhere; the first match counts.
  const own = getUIComponents().find((plugin) => plugin.identifier === identifier);
  // The name given here replaces the one in the device's record; only the module is taken over. If
  // nothing matches, a record is still made, with an undefined module.
  return exportPlugin(name, own?.module, "ui_component", identifier);
}

/** The plugins that this app registers itself. If the device already has one of them, the device's own is used. */
export function appPlugins(): PluginRecord[] {
  // Plugin configurations refer to a plugin by its identifier, the last argument, so its spelling
  // has to be kept exactly, with its mix of hyphens and underscores. `default_theme` here and
  // `default-theme` in `corePlugins` are two identifiers for one module. `kf_search_screen` and
  // `local_storage_favourites_action`, on the other hand, are spelled alike in both lists. The
  // first argument is a separate name, and may differ between the lists even where the identifier
  // is the same, as with `kfSearchScreen` and `Search Screen`.
  return [
    exportPlugin("kfVideoPreload", videoPreload, "general", "kf_video_preload"),
    exportPlugin("layoutManager", layoutManager, "general", "layout_manager"),
    exportPlugin("navigationAction", navigationAction, "general", "navigation_action"),
    exportPlugin(
      "KiteframePlayNextOverlay",
      playNextOverlay,
      "player_overlay",
      "KiteframePlayNextOverlay",
    ),
    exportPlugin(
      "orvoGoogleInteractiveMediaAds",
      advertising,
      "advertisement",
      "orvo_google_interactive_media_ads",
    ),
    exportPlugin("glintLoggingPlugin", Logger, "error_monitoring", "glint_logging_plugin"),
    exportPlugin(
      "kiteframeUserAccountUiComponent",
      userAccount,
      "ui_component",
      "kiteframe-user-account-ui-component",
    ),
    exportPlugin("orvoLoginPluginOauthTv20", signIn, "login", "orvo_login_plugin_oauth_tv_2_0"),
    exportPlugin("KiteframePlayerPlugin", kiteframePlayer, "player", "KiteframePlayerPlugin"),
    component("groupInfoKf", "group-info-kf"),
    exportPlugin("topMenuBarTv", TopMenuBar, "menu", "top_menu_bar_tv"),
    component("horizontalListKf", "horizontal_list_kf"),
    exportPlugin("kfSearchScreen", searchScreen, "general", "kf_search_screen"),
    exportPlugin("defaultTheme", defaultTheme, "general", "default_theme"),
    component("groupKf", "group-kf"),
    exportPlugin("YouboraAnalytics", youboraAnalytics, "analytics", "YouboraAnalytics"),
    component("gridKf", "grid-kf"),
    component("listKf", "list-kf"),
    component("heroKf", "hero-kf"),
    exportPlugin(
      "localStorageFavouritesAction",
      favouritesAction,
      "general",
      "local_storage_favourites_action",
    ),
    exportPlugin("cell1Tv", cell1Tv, "cell_builder", "cell_1_tv"),
    exportPlugin("cellInfoTv", cellInfo, "cell_builder", "cell_info_tv"),
    exportPlugin("continueWatching", continueWatching, "general", "continue-watching"),
    exportPlugin("screenPickerKfTv", ScreenPicker, "ui_component", "screen-picker-kf-tv"),
    exportPlugin("cell2Tv", cell2Tv, "cell_builder", "cell_2_tv"),
    exportPlugin("cell3Tv", cell3Tv, "cell_builder", "cell_3_tv"),
    exportPlugin("orvoContextSetter", ContextSetter, "general", "orvo-context-setter"),
  ];
}
