/*
 * Wraps the web view component so that its module is imported only when drawOnDemand runs the
 * loader, not when the plugin itself is imported.
 */
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";

const WebviewComponent = drawOnDemand<UIComponentProps>(async () => {
  const module = await import("./WebviewComponent");
  return module.WebviewComponent;
});

export const webviewComponent = OrvoUIComponent({
  Component: WebviewComponent,
  options: { skipOnLoadFinished: true, allowsEmptyDataSource: true },
});
