import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";

/** Loaded on demand, since home has no picker. */
export const ScreenPicker = OrvoUIComponent(
  drawOnDemand(async () => (await import("./Picker")).Picker),
);
