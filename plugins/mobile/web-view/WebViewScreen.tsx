import { useNestedNavigationContext } from "@sunvale/foundation/contexts/navigationFlags";
import { ALL_EDGES, SafeArea } from "@sunvale/foundation/device/safeArea";
import { leaveApp } from "@sunvale/foundation/native/tellHost";
import { BackCloses } from "@sunvale/foundation/navigation/BackCloses";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import { getHost } from "@sunvale/host/current";
import { isAndroidPlatform, isApplePlatform } from "@sunvale/host/platform";
import type { PageViewCommands } from "@sunvale/host/web-view/contract";
import { useContext, useEffect, useMemo, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { usePageAnalytics, withAnalytics } from "./analytics";
import { Menu } from "./bar/Menu";
import { NavBar } from "./bar/NavBar";
import { ConfigurationContext, withConfiguration } from "./configuration";
import { FloatingCloseButton } from "./FloatingCloseButton";
import { getHooksProps, leave } from "./hookProps";
import { webviewLogger as logger } from "./loggers";
import { toContextValue, WebViewContext, type WebViewScreenProps } from "./model";
import { useScreenOrientation } from "./orientation";
import { WebView } from "./page/WebView";
import { withLinkHandler } from "./page/withLinkHandler";
import { withPipesEndpoint } from "./page/withPipesEndpoint";
import { skipHookHandler } from "./runOnce";
import { SafeStatusBar } from "./SafeStatusBar";
import { useOpenedEntry, usePageAddress } from "./usePageAddress";
import { usePageReports } from "./usePageReports";

const CheckedPage = withLinkHandler(WebView);
const PipesPage = withPipesEndpoint(CheckedPage);

const NO_EDGES = [] as const;

const sheet = StyleSheet.create({ area: { flex: 1 } });

/** What the share sheet gets. Android's has no field for an address, so the address is the message. */
const toShared = ({ title, url }: { title: string; url: string }) =>
  isAndroidPlatform() ? { message: url } : { message: title, url };

function share(page: { title: string; url: string }): void {
  getHost()
    .dialogs.share(toShared(page))
    .catch((error: unknown) =>
      logger.warning({ message: "The page cannot be shared", data: { error } }),
    );
}

/** Shows a web page, as a screen of its own or as a hook before another one. */
function PageScreen(props: WebViewScreenProps) {
  const { general, styles } = useContext(ConfigurationContext);
  const { app_background_color } = useTheme();
  const navigator = useNavigation();
  const hook = getHooksProps(props);
  const entry = useOpenedEntry(props);
  const address = usePageAddress(props, entry);
  const view = useRef<PageViewCommands>(null);
  const { page, isDeadEnd, reports } = usePageReports(address);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [hasCloseButton] = useState(
    () => general.hide_webview_nav_bar && general.show_floating_close_button,
  );

  useScreenOrientation(general.screen_orientation);
  usePageAnalytics(page.url, !general.hide_webview_nav_bar);
  useEffect(() => skipHookHandler.setShouldSkipHookProperty(general), [general]);

  const context = useMemo(() => toContextValue(page, () => view.current), [page]);
  const close = () => {
    // A hook before home has no screen to go back to: closing it leaves the app, like the device's Back button, unless
    // the page is shown only once.
    const leavesApp = navigator.inPlaceOfHome === "hook" && !skipHookHandler.shouldSkipHook;
    if (leavesApp && isAndroidPlatform()) leaveApp();
    else leave(hook, navigator);
  };
  const dismissMenu = () => setIsMenuOpen(false);
  const hasBar = Boolean(!general.hide_webview_nav_bar || valueAt(entry, "extensions.showNavBar"));
  const Page = general.use_pipes_endpoint ? PipesPage : CheckedPage;
  const isInTab = useNestedNavigationContext();
  const hidesAppBar = Boolean(
    hook || general.allow_screen_plugin_presentation || general.hide_app_nav_bar,
  );
  // Above a page in a tab are the tabs, not the status bar.
  const isNavbarHidden = !isInTab && hidesAppBar;
  // These screens hide the app's own buttons for going back, and iPhones have no Back button.
  const isHeld = isDeadEnd && isApplePlatform() && !hasBar && hidesAppBar;
  const backgroundColor = asText(styles.background_color) ?? app_background_color;
  return (
    // Hooks also run in modals, which have no safe area around them.
    <SafeArea edges={hook ? ALL_EDGES : NO_EDGES} style={[sheet.area, { backgroundColor }]}>
      <View style={sheet.area}>
        <SafeStatusBar enableStatusBar isNavbarHidden={isNavbarHidden} />
        <WebViewContext value={context}>
          {hasBar && (
            <NavBar
              isHook={hook !== undefined}
              onClosePress={close}
              onMenuPress={() => setIsMenuOpen((isOpen) => !isOpen)}
              onSharePress={() => share(page)}
            />
          )}
          {address ? (
            <Page {...reports} hooksProps={hook} ref={view} uri={address} />
          ) : (
            <View style={sheet.area} />
          )}
          {page.canGoBack && <BackCloses close={() => view.current?.goBack()} />}
          {hasBar && (
            <Menu dismiss={dismissMenu} onSharePress={() => share(page)} visible={isMenuOpen} />
          )}
        </WebViewContext>
        {hasCloseButton || isHeld ? (
          <FloatingCloseButton isDeadEnd={isDeadEnd} onPress={close} />
        ) : null}
      </View>
    </SafeArea>
  );
}

export const WebViewScreen = withAnalytics(withConfiguration(PageScreen));
