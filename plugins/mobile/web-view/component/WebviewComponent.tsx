/*
 * Shows a web page inside a feed or screen and reports to the parent how loading went. The
 * manifest's fields fill in the configured rules and styles, from which the address, the box and
 * the scrolling are derived. A link in the feed's data takes precedence over the configured
 * address. Without either, nothing is drawn and a failure is reported instead.
 */
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { type ThemeValues, useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumberWithDefaultZero as size } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { useLatest } from "@sunvale/host/useLatest";
import { PageView } from "@sunvale/host/web-view/PageView";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useEffect, useRef } from "react";
import { useWindowDimensions, View, type ViewStyle } from "react-native";
import { FailedPage } from "../FailedPage";
import { linkInFeed } from "../usePageAddress";
import { getManifest } from "./manifest";

/** The height for layouts that do not set one. */
const HEIGHT = 100;

type Values = Readonly<Record<string, unknown>>;

/** Sent when the rules ask for headers. They are empty, since these pages get nothing of the viewer. */
const EMPTY_HEADERS = { Authorization: "", Cookies: "" };

/** The style of the page's box; the theme's values apply where it sets none. */
export function boxOf(styles: Values, theme: ThemeValues, windowWidth: number): ViewStyle {
  // The ratio is height over width and uses the whole window's width: 0.5 in a window 400 wide
  // gives a height of 200, whatever webview_height says. A ratio of 0 leaves the height to that
  // style, or to the default of 100.
  const ratio = size(styles.webview_aspect_ratio);
  // The name is used for both sources: "margin_top" reads webview_margin_top first and falls back
  // to the theme's component_margin_top.
  const space = (name: string) =>
    size(ifEmptyUseFallback(styles[`webview_${name}`], theme[`component_${name}`]));
  return {
    width: "100%",
    height: ratio ? windowWidth * ratio : size(ifEmptyUseFallback(styles.webview_height, HEIGHT)),
    marginTop: space("margin_top"),
    marginBottom: space("margin_bottom"),
    paddingLeft: space("padding_left"),
    paddingRight: space("padding_right"),
    paddingTop: space("padding_top"),
    paddingBottom: space("padding_bottom"),
    backgroundColor: asText(styles.webview_background_color) ?? theme.app_background_color,
  };
}

/** A web page as one component of a screen. */
export function WebviewComponent(props: UIComponentProps) {
  const { component, orvoPipesData, componentIndex: index } = props;
  const manifest = getManifest();
  const rules = populateConfigurationValues(manifest.rules.fields, component.rules);
  const styles = populateConfigurationValues(manifest.styles.fields, component.styles);
  const theme = useTheme();
  const { width } = useWindowDimensions();
  const uri = linkInFeed(orvoPipesData?.data) ?? asText(rules.url);

  // Page events can arrive after the parent has rendered again, so the callbacks are read from the
  // latest props when they are called.
  const latest = useLatest(props);
  // A ref, since the change must outlive renders but should not cause one.
  const hasLoaded = useRef(false);

  const fail = (error: unknown) => latest.current.onLoadFailed?.({ error, index });
  // biome-ignore lint/correctness/useExhaustiveDependencies: reported once each time that the address is missing
  useEffect(() => {
    // Reported from an effect because calling the parent during render could update its state at
    // the wrong time. The effect stands above the early return, as hooks must run in each render.
    if (!uri) fail(new Error("no url defined for the webview component "));
  }, [uri]);
  if (!uri) return null;

  const finish = () => {
    // Loading can end more than once, for instance after a reload. The parent hears of the first
    // time only, even if the address changes later; failures have no such limit.
    if (hasLoaded.current) return;
    hasLoaded.current = true;
    latest.current.onLoadFinished?.();
  };
  // Either rule is enough to send the headers. The shared constant also keeps the same object
  // across renders.
  const needsHeaders = rules.shared_cookies || rules.custom_headers;
  return (
    <View style={boxOf(styles, theme, width)}>
      <PageView
        headers={needsHeaders ? EMPTY_HEADERS : undefined}
        onError={fail}
        onLoadEnd={finish}
        renderFailure={(reload) => <FailedPage reload={reload} />}
        scrollEnabled={Boolean(rules.allow_scrolling_x || rules.allow_scrolling_y)}
        sharedCookies={Boolean(rules.shared_cookies)}
        source={{ uri }}
        style={{ flex: 1 }}
      />
    </View>
  );
}
