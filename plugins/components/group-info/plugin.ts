/*
 * Wraps GroupInfoCell in OrvoUIComponent and exports the result as a component.
 */
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { GroupInfoCell } from "./GroupInfoCell";

export const GroupInfo = OrvoUIComponent({ Component: GroupInfoCell });
