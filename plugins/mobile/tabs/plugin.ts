/*
 * Defers loading the tabs screen's module until its callback is run.
 */
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";

export const tabsScreen = drawOnDemand(async () => (await import("./TabsScreen")).TabsScreen);
