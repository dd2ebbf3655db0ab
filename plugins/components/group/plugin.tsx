import { MeasuredBox } from "@sunvale/rendering/layout/MeasuredBox";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { Group as GroupContent } from "./Group";

const GroupLayout = (props: UIComponentProps) => (
  <MeasuredBox style={{ flex: 1 }}>{() => <GroupContent {...props} />}</MeasuredBox>
);

export const Group = OrvoUIComponent({
  Component: GroupLayout,
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
