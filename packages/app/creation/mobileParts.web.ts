import { partsOnDemand } from "./partsOnDemand";

/** What only phones and tablets need. Televisions never load it. */
export const { load: loadMobileParts, get: getMobileParts } = partsOnDemand(
  () => import("./mobile/parts"),
);
