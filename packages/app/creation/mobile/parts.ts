/*
 * Gathers the code for phones and tablets in one module, so that a single import brings all of it.
 * Importing it has an effect as well: the phone's screen parts and close button are registered
 * while the module is evaluated. The remaining exports are handed out by getMobileParts. In the
 * native variant of mobileParts this module is imported directly; in the web variant it arrives
 * through partsOnDemand, so there loadMobileParts has to finish before getMobileParts is called.
 */
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { continueWatching } from "@sunvale/plugins/continue-watching/plugin";
import { BottomTabs } from "@sunvale/plugins/mobile/bottom-tabs/BottomTabs";
import { LateCloseButton } from "@sunvale/plugins/mobile/CloseButton";
import { cell1Mobile } from "@sunvale/plugins/mobile/cells/cell-1/plugin";
import { cell2Mobile } from "@sunvale/plugins/mobile/cells/cell-2/plugin";
import { cell3Mobile } from "@sunvale/plugins/mobile/cells/cell-3/plugin";
import { NavBar } from "@sunvale/plugins/mobile/nav-bar/NavBar";
import { TogglePlugin } from "@sunvale/plugins/mobile/plugin-toggle/TogglePlugin";
import { shareAction } from "@sunvale/plugins/mobile/share/plugin";
import { SideMenuComponent } from "@sunvale/plugins/mobile/side-menu/SideMenuComponent";
import { tabsScreen } from "@sunvale/plugins/mobile/tabs/plugin";
import { VideoDetails } from "@sunvale/plugins/mobile/video-details/plugin";
import { webviewComponent } from "@sunvale/plugins/mobile/web-view/component/plugin";
import { webviewScreen } from "@sunvale/plugins/mobile/web-view/plugin";
import {
  registerLateCloseButton,
  registerPhoneScreen,
} from "@sunvale/rendering/screens/phoneScreenPort";
import { MobileComponentsMap } from "@sunvale/rendering/screens/touch/MobileComponentsMap";
import { ScreenScroll } from "@sunvale/rendering/screens/touch/ScreenScroll";
import { offlineExperience } from "../../plugins/offline/plugin";

// Runs once, when the module is first evaluated, and after all its imports. Shared rendering code
// can then reach the touch versions through the port without importing them itself, which keeps
// them out of what the web build has to load at the start. Code that relies on the port needs this
// module to be loaded first.
registerPhoneScreen({ ComponentsMap: MobileComponentsMap, Scroll: ScreenScroll });
// Works like the registration above: the button is handed over through the port, so whoever draws
// it needs no import from the mobile plugins.
registerLateCloseButton(LateCloseButton);

export { lookFor } from "@sunvale/config/service/mobile/look";
export { phoneComponents } from "@sunvale/plugins/components/phone";
export { Modal } from "react-native";
export { MobileLayout } from "../../layout/mobile/MobileLayout";
export { ModalScreen } from "../../layout/mobile/ModalScreen";

/** What phones and tablets have besides the plugins of every device. */
export const mobileCorePlugins: PluginRecord[] = [
  exportPlugin("OfflineExperience", offlineExperience, "general", "offline-experience"),
  exportPlugin("BottomTabsMenu", BottomTabs, "menu", "kiteframe-bottom-tabs"),
  exportPlugin("SideMenu", SideMenuComponent, "menu", "kiteframe_side_menu"),
  exportPlugin("NavBar", NavBar, "nav_bar", "kiteframe_kestova_navbar"),
  exportPlugin("Tabs", tabsScreen, "general", "kiteframe-tabs"),
  exportPlugin("WebviewComponent", webviewComponent, "ui_component", "webview_component"),
  exportPlugin("WebviewScreen", webviewScreen, "general", "webview_screen_kf"),
  exportPlugin("Mosaic Cell 1", cell1Mobile, "cell_builder", "cell_1_mobile"),
  exportPlugin("Mosaic Cell 2", cell2Mobile, "cell_builder", "cell_2_mobile"),
  exportPlugin("Mosaic Cell 3", cell3Mobile, "cell_builder", "cell_3_mobile"),
  exportPlugin(
    "Toggle LifeCycle Plugin",
    TogglePlugin,
    "ui_component",
    "kiteframe-toggle-plugin-lifecycle",
  ),
  exportPlugin("Native Share", shareAction, "general", "native_share_action"),
  exportPlugin("Continue Watching", continueWatching, "general", "continue-watching"),
  exportPlugin("Video Details", VideoDetails, "ui_component", "video-details-kf"),
];
