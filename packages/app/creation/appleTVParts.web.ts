import { partsOnDemand } from "./partsOnDemand";

/** What only Apple TV needs. No other device loads it. */
export const { load: loadAppleTVParts, get: getAppleTVParts } = partsOnDemand(
  () => import("./apple-tv/parts"),
);
