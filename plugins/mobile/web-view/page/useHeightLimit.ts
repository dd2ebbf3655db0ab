/*
 * Works out how high a page may be: the safe area's frame, less the tab bar and the app bar where
 * they are shown. It is undefined as long as there is no frame.
 */
import { useSafeAreaFrame } from "@sunvale/foundation/device/safeArea";
import { MenuTypes } from "@sunvale/foundation/navigation/navBar";
import { useNavigationType } from "@sunvale/foundation/navigation/navBarHooks";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { platformSelect } from "@sunvale/host/platform";

const TABS = { ios: 49, android: 56 };
const APP_BAR = { ios: 44, android: 56 };

/** The height of the screen without the app's own bars. */
export function useHeightLimit(
  { allow_screen_plugin_presentation, hide_app_nav_bar }: Readonly<Record<string, unknown>>,
  isHook: boolean,
): number | undefined {
  const frame = useSafeAreaFrame();
  const { isBottomBarVisible } = useNavigation();
  const hasTabs = useNavigationType() !== MenuTypes.drawer && isBottomBarVisible;
  if (!frame) return undefined;
  // Hooks and full-screen pages get the whole frame, whatever the bars' settings say.
  if (allow_screen_plugin_presentation || isHook) return frame.height;
  const tabs = hasTabs ? platformSelect(TABS) : 0;
  const appBar = hide_app_nav_bar ? 0 : platformSelect(APP_BAR);
  // On iOS a frame of 844 with both bars leaves 844 - 49 - 44 = 751.
  return frame.height - (tabs ?? 0) - (appBar ?? 0);
}
