/*
 * Shows a web page inside the app and connects it to navigation, sharing and hooks. The link
 * policy, the injected script, the progress store and the sender check are made once for a mounted
 * view. Messages go through the sender check before handleMessage acts on them with the functions
 * of this screen. Each navigation report updates the shown address, may release further messages,
 * and is then passed to the parent. A failure is remembered until the next load starts, so that a
 * returning network can reload the page.
 */
import { OrvoPipesEntryContext, storeEntry } from "@sunvale/foundation/contexts/entryContext";
import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { originOf } from "@sunvale/foundation/http/urls";
import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { openOutside } from "@sunvale/foundation/navigation/openOutside";
import { useNetworkReturn } from "@sunvale/foundation/network/connection";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform } from "@sunvale/host/platform";
import type { PageRequest, PageState } from "@sunvale/host/web-view/contract";
import { PageView } from "@sunvale/host/web-view/PageView";
import { useActions } from "@sunvale/rendering/actions/useActions";
import { useContext, useEffect, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { playerManager } from "../../../player/core/playerManager";
import { ConfigurationContext } from "../configuration";
import { FailedPage } from "../FailedPage";
import { webviewLogger } from "../loggers";
import { jsBridge } from "./bridge";
import { LoadingStripe } from "./LoadingStripe";
import { createLinkPolicy } from "./linkPolicy";
import { handleMessage } from "./messages";
import type { PageProps } from "./model";
import { createProgress } from "./progress";
import { createSenderCheck } from "./senders";
import { useHeightLimit } from "./useHeightLimit";
import { withUserAgent } from "./withUserAgent";

const SHARE = "native_share_action";

/** Pauses a film that plays in a cell of the screen below, or its sound would go on. */
function usePausedCellPlayer(): void {
  // With an empty list the effect is tied to mounting: the film pauses when the page appears, and
  // the cleanup lets it go on when the page is left.
  useEffect(() => {
    playerManager.pauseActiveCellPlayer();
    return () => playerManager.playActiveCellPlayer();
  }, []);
}

function usePageMessages({ hooksProps: hook, ref }: PageProps) {
  const { goBack, push, getStack, key } = useNavigation();
  const entries = useContext(OrvoPipesEntryContext.StoreContext);
  const { rivers } = usePickFromState("rivers");
  const share = useActions(SHARE);

  /**
   * Screens read their entry from the context of the screen below them. After a hook, that is the screen which the
   * hook has opened.
   */
  const open = (item: NavigationItem) => {
    // The stack is read when the message is handled, not at render, because a hook may have opened
    // another screen by then.
    const below = getStack().at(-1)?.route ?? "";
    // The entry is stored before the push, so that the new screen can find it as soon as it draws.
    entries.setContext((known) => storeEntry(item, known, below));
    push(item);
  };

  return (data: unknown) =>
    void handleMessage(data, {
      hook,
      rivers,
      goBack() {
        // Pages send this message at each touch, even while the screen is already closing.
        if (getStack().at(-1)?.key === key) goBack();
      },
      push: open,
      // updateState comes last, so an option of that name sent by the page cannot replace it.
      share: (item, options) =>
        share?.invokeAction?.(item, { ...Object(options), updateState: () => {} }),
      openUrl: (url) => openOutside(url, webviewLogger),
      injectScript: (script) => ref.current?.injectScript(script),
    });
}

/** A web page that can exchange messages with the app. */
function BridgeWebView(props: PageProps) {
  const { uri, headers, hooksProps } = props;
  const { general, styles, localization } = useContext(ConfigurationContext);
  const { app_background_color } = useTheme();
  const safeArea = useSafeAreaInsets();
  // The initializer runs once, so later changes of uri, hooksProps or the safe area do not reach
  // these objects. The link policy has to survive renders because it collects the addresses of
  // redirects.
  const [first] = useState(() => ({
    allows: createLinkPolicy(uri),
    script: jsBridge({ isHook: Boolean(hooksProps), safeArea }),
    progress: createProgress(),
    senders: createSenderCheck(uri),
  }));
  // This is the address that the view is told to load, while shownUrl holds the one it last
  // reported. The latter is a ref, since link decisions need it at once and drawing does not
  // depend on it.
  const [address, setAddress] = useState(uri);
  const [isLoading, setIsLoading] = useState(true);
  const shownUrl = useRef("");
  usePausedCellPlayer();
  const hear = usePageMessages(props);
  const hasFailed = useRef(false);
  // Reloading only after a failure keeps a page that has loaded, and whatever the viewer has typed
  // into it, as it is.
  useNetworkReturn(() => {
    if (hasFailed.current) props.ref.current?.reload();
  });
  const maxHeight = useHeightLimit(general, Boolean(hooksProps));

  const fail = () => {
    hasFailed.current = true;
    setIsLoading(false);
    props.onFailure?.();
  };

  const start = () => {
    hasFailed.current = false;
    props.onLoadStart?.();
  };

  const follow = (state: PageState) => {
    shownUrl.current = state.url;
    // Messages that the sender check hands back once it knows the new state take the same path as
    // those from onMessage.
    for (const { data } of first.senders.follow(state)) hear(data);
    setIsLoading(state.loading);
    props.onNavigationStateChange(state);
  };

  const shouldLoad = (request: PageRequest) => {
    // The settings and the shown address are passed with each request, because the policy itself
    // was made only once and would otherwise decide by old values.
    const isInside = first.allows(request, {
      isBarHidden: Boolean(general.hide_webview_nav_bar),
      isApple: isApplePlatform(),
      shownUrl: shownUrl.current,
    });
    // The address opens outside the app, and false keeps the view from loading it as well.
    if (!isInside) {
      openOutside(request.url, webviewLogger);
      return false;
    }
    // Only a click moves the address; redirects and scripts leave it alone. After a click that
    // leads to another site the origins differ, so the source below is built without headers.
    if (request.navigationType === "click") setAddress(request.url);
    return true;
  };

  // The headers may contain the viewer's token, so other sites must not get them.
  const isOwnSite = originOf(address) === originOf(uri);
  // Three settings say the opposite of the view's options, hence the negations: with
  // play_media_fullscreen on, inlineMedia is false.
  return (
    <View
      style={[
        sheet.container,
        { maxHeight, backgroundColor: asText(styles.background_color) ?? app_background_color },
      ]}
    >
      <PageView
        allowsFullscreen={!general.block_full_screen_for_inline_videos}
        inlineMedia={!general.play_media_fullscreen}
        mediaNeedsGesture={!general.auto_play_media}
        // The viewer may have gone on from the page that the view has begun with.
        onEnd={() => setAddress(shownUrl.current || address)}
        onError={fail}
        onErrorPage={props.onFailure}
        onLoadEnd={props.onLoadEnd}
        onLoadStart={start}
        onMessage={(data, sender) => {
          for (const message of first.senders.take({ data, sender })) hear(message.data);
        }}
        onNavigationState={follow}
        onProgress={first.progress.set}
        ref={props.ref}
        renderFailure={(reload) => (
          <FailedPage reload={reload} title={asText(localization.reload_button_text)} />
        )}
        scriptBeforeContent={first.script}
        shouldLoad={shouldLoad}
        source={isOwnSite && headers ? { uri: address, headers } : { uri: address }}
        style={sheet.page}
        userAgent={props.userAgent}
      />
      {general.enable_loading_stripe && isLoading ? (
        <LoadingStripe progress={first.progress} />
      ) : null}
    </View>
  );
}

export const WebView = Object.assign(withUserAgent(BridgeWebView), { displayName: "WebView" });

const sheet = StyleSheet.create({
  container: { flex: 1 },
  page: { flex: 1 },
});
