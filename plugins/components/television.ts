import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { Grid } from "./grid/plugin";
import { Group } from "./group/plugin";
import { GroupInfo } from "./group-info/plugin";
import { Hero } from "./hero/plugin";
import { HorizontalList } from "./horizontal-list/plugin";
import { List } from "./list/plugin";

/** The components of screens on televisions. Those of phones are in `phone.ts`. */
export const televisionComponents: PluginRecord[] = [
  exportPlugin("HorizontalList", HorizontalList, "ui_component", "horizontal_list_kf"),
  exportPlugin("Group", Group, "ui_component", "group-kf"),
  exportPlugin("Grid", Grid, "ui_component", "grid-kf"),
  exportPlugin("List", List, "ui_component", "list-kf"),
  exportPlugin("GroupInfo", GroupInfo, "ui_component", "group-info-kf"),
  exportPlugin("Hero", Hero, "ui_component", "hero-kf"),
];
