/*
 * Connects the pull gesture of a list to the refresh of the current screen's components. Colours,
 * size and title come from the screen's styles and localizations, with the theme's background as a
 * further input for the colours. The refreshing state comes from a hook, and a pull first sends a
 * screen event and then starts the refresh.
 */
import {
  useAnalytics,
  useSendAnalyticsEventWithFunction,
} from "@sunvale/foundation/analytics/useAnalytics";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { useCurrentScreenData } from "@sunvale/foundation/navigation/screenHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { RefreshControlProps } from "react-native";
import { useScreenData } from "../riverHooks";
import { PullControl } from "./PullControl";
import { refreshColours } from "./refreshColours";
import { usePullToRefresh } from "./usePullToRefresh";

/**
 * The two omitted props are set by the component itself, so a caller cannot pass them.
 */
interface Props extends Omit<RefreshControlProps, "refreshing" | "onRefresh"> {
  pullToRefreshPipesV1RefreshingStateUpdater?: (refreshing: boolean) => void;
  refreshingPipesV1?: boolean;
}

/**
 * One shared array, so that a screen without components hands the hook the same value at each
 * drawing and not a new one.
 */
const NO_COMPONENTS: never[] = [];

/** Pull to refresh, in colours that stand out from the screen. */
export function RefreshControl({
  pullToRefreshPipesV1RefreshingStateUpdater,
  refreshingPipesV1,
  ...others
}: Props) {
  // Follows the screen that navigation calls current, and takes no id from the list. Without a
  // matching screen, styles are empty and there is nothing to refresh.
  const river = useScreenData(useCurrentScreenData()?.id);
  const theme = useTheme();
  const styles = river?.styles ?? {};
  const colours = refreshColours(styles, theme.app_background_color);
  const { pull_to_refresh_title_under_indicator: title } = useLocalizedStrings({
    localizations: river?.localizations,
  });
  const { sendScreenEvent } = useAnalytics();
  const sendWithScreen = useSendAnalyticsEventWithFunction();
  const { refreshing, onRefresh } = usePullToRefresh(
    river?.ui_components ?? NO_COMPONENTS,
    pullToRefreshPipesV1RefreshingStateUpdater,
    refreshingPipesV1,
  );
  // The title is off unless the style turns it on; an empty or missing text then becomes
  // "reloading...".
  const hasTitle = getBoolFromConfigValue(memberOf(styles, "pull_to_refresh_display_title_ios"));
  return (
    <PullControl
      {...others}
      colors={[colours.indicator]}
      onRefresh={() => {
        // A refreshed screen counts as a new view of it, although the screen is the same.
        sendWithScreen({
          sendAnalyticsFunction: sendScreenEvent,
          extraProps: { forceReload: true },
        });
        onRefresh();
      }}
      progressBackgroundColor={colours.background}
      refreshing={refreshing}
      size={styles.pull_to_refresh_indicator_size === "large" ? "large" : "default"}
      tintColor={colours.indicator}
      title={hasTitle ? String(title || "reloading...") : undefined}
      titleColor={colours.title}
    />
  );
}
