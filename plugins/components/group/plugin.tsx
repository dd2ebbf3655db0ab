import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { Group as GroupContent } from "./Group";

export const Group = OrvoUIComponent({
  Component: GroupContent,
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
