import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";

/** Has no feed, and tells by itself when it has found out who is signed in. */
export const userAccount = OrvoUIComponent({
  Component: drawOnDemand<UIComponentProps>(
    async () => (await import("./UserAccount")).UserAccount,
  ),
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
