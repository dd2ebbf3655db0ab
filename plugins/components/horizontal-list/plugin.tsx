import { MeasuredBox } from "@sunvale/rendering/layout/MeasuredBox";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { Rail } from "./Rail";

const RailLayout = (props: UIComponentProps) => (
  <MeasuredBox style={{ flex: 1 }}>{() => <Rail {...props} />}</MeasuredBox>
);

export const HorizontalList = OrvoUIComponent({
  Component: RailLayout,
  options: { skipOnLoadFinished: true },
});
