import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";

/** Home has no picker, so its code may come later. */
export const ScreenPicker = OrvoUIComponent(
  drawOnDemand(async () => (await import("./Picker")).Picker),
);
