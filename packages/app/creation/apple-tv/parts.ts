/*
 * Sets up what is particular to Apple TV: following the system's focus, the component map for
 * `tvos` and the top menu's navigation. These steps run when `installAppleTV` is called, not on
 * import.
 */
import { DefaultNavigation } from "@sunvale/plugins/tv/top-menu/apple-tv/DefaultNavigation";
import { registerTopMenuBar } from "@sunvale/plugins/tv/top-menu/plugin";
import { followSystemFocus } from "@sunvale/rendering/focus/tvos/systemFocus";
import { registerTVComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { AppleTVComponentsMap } from "@sunvale/rendering/screens/components-map/AppleTVComponentsMap";

/** Called before anything is drawn. */
export function installAppleTV(): void {
  followSystemFocus();
  registerTVComponentsMap("tvos", AppleTVComponentsMap);
  registerTopMenuBar(DefaultNavigation);
}
