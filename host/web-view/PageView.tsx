import { useImperativeHandle, useRef } from "react";
import { Platform } from "react-native";
import { WebView } from "react-native-webview";
import { links } from "../native/services";
import type { PageRequest, PageViewProps } from "./contract";

/** From Android 12 on, pages are drawn correctly only in a layer of the graphics hardware. */
const LAYER = Platform.OS === "android" && Number(Platform.Version) >= 31 ? "hardware" : "none";

const IS_WEB = /^https?:/i;
const IS_MADE_BY_PAGE = /^(about|blob|data):/i;

export function PageView(props: PageViewProps) {
  const { ref, source, headers, onProgress, onLoadStart, onLoadEnd, onError, onMessage } = props;
  const view = useRef<WebView>(null);
  useImperativeHandle(
    ref,
    () => ({
      goBack: () => view.current?.goBack(),
      goForward: () => view.current?.goForward(),
      reload: () => view.current?.reload(),
      injectScript: (script) => view.current?.injectJavaScript(script),
    }),
    [],
  );

  const isToLoad = ({
    url,
    navigationType,
    isTopFrame,
  }: PageRequest & { isTopFrame?: boolean }) => {
    // Android asks for whole pages alone, and does not say so.
    if (isTopFrame === false || IS_MADE_BY_PAGE.test(url)) return true;
    if (IS_WEB.test(url)) return props.shouldLoad?.({ url, navigationType }) ?? true;
    // Mail, telephone numbers and other apps: whether there is one for it is the device's to say.
    links.open(url).catch(() => {});
    return false;
  };

  return (
    <WebView
      {...(headers && { headers })}
      allowsFullscreenVideo={props.allowsFullscreen}
      allowsInlineMediaPlayback={props.inlineMedia}
      androidLayerType={LAYER}
      cacheEnabled
      injectedJavaScriptBeforeContentLoaded={props.scriptBeforeContent}
      mediaPlaybackRequiresUserAction={props.mediaNeedsGesture}
      nestedScrollEnabled={props.scrollEnabled}
      onError={({ nativeEvent }) => onError?.(nativeEvent)}
      onLoad={onLoadEnd && (() => onLoadEnd())}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onLoadStart={onLoadStart && (() => onLoadStart())}
      // Without it the device offers pages no way to speak.
      onMessage={onMessage && (({ nativeEvent }) => onMessage(nativeEvent.data))}
      onNavigationStateChange={props.onNavigationState}
      onShouldStartLoadWithRequest={isToLoad}
      originWhitelist={["*"]}
      ref={view}
      scrollEnabled={props.scrollEnabled}
      sharedCookiesEnabled={props.sharedCookies}
      source={source}
      style={[{ backgroundColor: "transparent" }, props.style]}
      testID={props.testID}
      userAgent={props.userAgent}
    />
  );
}
