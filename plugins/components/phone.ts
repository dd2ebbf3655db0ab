import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { Grid } from "./grid/touch/plugin";
import { Group } from "./group/touch/plugin";
import { GroupInfo } from "./group-info/plugin";
import { Hero } from "./hero/touch/plugin";
import { HorizontalList } from "./horizontal-list/touch/plugin";
import { List } from "./list/touch/plugin";

/** The components of screens on phones and tablets. Those of televisions are in `television.ts`. */
export const phoneComponents: PluginRecord[] = [
  exportPlugin("HorizontalList", HorizontalList, "ui_component", "horizontal_list_kf"),
  exportPlugin("Group", Group, "ui_component", "group-kf"),
  exportPlugin("Grid", Grid, "ui_component", "grid-kf"),
  exportPlugin("List", List, "ui_component", "list-kf"),
  exportPlugin("GroupInfo", GroupInfo, "ui_component", "group-info-kf"),
  exportPlugin("Hero", Hero, "ui_component", "hero-kf"),
];
