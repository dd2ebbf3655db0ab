import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { MeasuredBox } from "@sunvale/rendering/views/MeasuredBox";
import { SCREEN_WIDTH } from "@sunvale/rendering/views/screenWidth";
import { HorizontalList as Rail } from "./HorizontalList";

const HorizontalListLayout = (props: UIComponentProps) => (
  <MeasuredBox expectedWidth={SCREEN_WIDTH} style={{ flex: 1 }}>
    {() => <Rail {...props} />}
  </MeasuredBox>
);

export const HorizontalList = OrvoUIComponent({
  Component: HorizontalListLayout,
  options: { skipOnLoadFinished: true },
});
