import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { MeasuredBox } from "@sunvale/rendering/views/MeasuredBox";
import { SCREEN_WIDTH } from "@sunvale/rendering/views/screenWidth";
import { Group as GroupContent } from "./Group";

const GroupLayout = (props: UIComponentProps) => (
  <MeasuredBox expectedWidth={SCREEN_WIDTH} style={{ flex: 1 }}>
    {() => <GroupContent {...props} />}
  </MeasuredBox>
);

export const Group = OrvoUIComponent({
  Component: GroupLayout,
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
