/*
 * Loads the search screen's module by dynamic import, once drawOnDemand calls for it.
 */
import { drawOnDemand } from "@sunvale/foundation/plugins/drawOnDemand";
import type { SearchScreenProps } from "./model";

export const searchScreen = drawOnDemand<SearchScreenProps>(async () => {
  const { SearchScreen } = await import("./SearchScreen");
  return SearchScreen;
});
