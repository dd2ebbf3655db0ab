import { Grid } from "@sunvale/plugins/components/grid/plugin";
import { Group } from "@sunvale/plugins/components/group/plugin";
import { GroupInfo } from "@sunvale/plugins/components/group-info/plugin";
import { Hero } from "@sunvale/plugins/components/hero/plugin";
import { HorizontalList } from "@sunvale/plugins/components/horizontal-list/plugin";
import { List } from "@sunvale/plugins/components/list/plugin";

/** What a screen's components are drawn with on televisions; phones have their own of each. */
export const tvComponents = { Grid, Group, GroupInfo, Hero, HorizontalList, List };

export type UIComponents = typeof tvComponents;
