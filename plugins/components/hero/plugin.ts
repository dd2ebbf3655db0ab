import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { createTVList } from "../list/createTVList";
import { getManifest } from "./manifest";

/** The feed's first entry alone, drawn large. */
export const Hero = OrvoUIComponent({
  Component: createTVList(getManifest, 1),
  options: { skipOnLoadFinished: true },
});
