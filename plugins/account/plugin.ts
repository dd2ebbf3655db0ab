import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";

/** Has no feed; it reports that it has loaded once it knows whether the viewer is signed in. */
export const userAccount = OrvoUIComponent({
  Component: drawOnDemand<UIComponentProps>(
    async () => (await import("./UserAccount")).UserAccount,
  ),
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
