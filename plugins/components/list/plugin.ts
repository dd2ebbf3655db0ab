/*
 * Builds the one-column list from the manifest getter and wraps it with `skipOnLoadFinished` set.
 */
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { createTVList } from "./createTVList";
import { getManifest } from "./manifest";

export const List = OrvoUIComponent({
  Component: createTVList(getManifest),
  options: { skipOnLoadFinished: true },
});
