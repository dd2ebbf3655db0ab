import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { HorizontalList as Rail } from "./HorizontalList";

export const HorizontalList = OrvoUIComponent({
  Component: Rail,
  options: { skipOnLoadFinished: true },
});
