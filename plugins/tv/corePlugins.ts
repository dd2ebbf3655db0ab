import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { cell1Tv } from "./cells/cell-1/plugin";
import { cell2Tv } from "./cells/cell-2/plugin";
import { cell3Tv } from "./cells/cell-3/plugin";
import { ScreenPicker } from "./screen-picker/ScreenPicker";
import { TopMenuBar } from "./top-menu/plugin";

/** The plugins that every television gets, in addition to those of the app. */
export const tvCorePlugins: PluginRecord[] = [
  exportPlugin("Cell 1 TV", cell1Tv, "cell_builder", "cell_1_tv"),
  exportPlugin("Cell 2 TV", cell2Tv, "cell_builder", "cell_2_tv"),
  exportPlugin("Cell 3 TV", cell3Tv, "cell_builder", "cell_3_tv"),
  exportPlugin("Top Menu Bar TV", TopMenuBar, "menu", "top_menu_bar_tv"),
  exportPlugin("Screen Picker TV", ScreenPicker, "ui_component", "screen-picker-kf-tv"),
];
