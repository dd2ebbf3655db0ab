import { useEffect, useImperativeHandle, useReducer, useRef } from "react";
import { Platform } from "react-native";
import { WebView } from "react-native-webview";
import { links } from "../native/services";
import type { PageRequest, PageViewProps } from "./contract";

/** From Android 12 on, pages are drawn correctly only in a layer of the graphics hardware. */
const LAYER = Platform.OS === "android" && Number(Platform.Version) >= 31 ? "hardware" : "none";

const IS_WEB = /^https?:/i;
const IS_MADE_BY_PAGE = /^(about|blob|data):/i;

/** Milliseconds within which Android may report that a page has failed, after it reported it as finished. */
const FAILURE_FOLLOWS = 50;

/** Tells either that a page is there or that it has failed. */
function useOutcome({ onLoadEnd, onError }: Pick<PageViewProps, "onLoadEnd" | "onError">) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    finish() {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => onLoadEnd?.(), FAILURE_FOLLOWS);
    },
    fail(error: unknown) {
      clearTimeout(timer.current);
      onError?.(error);
    },
  };
}

/** A page that the device ends twice within this time, in milliseconds, would only end again. */
const ENDS_AGAIN = 30_000;

/**
 * Devices end pages, mostly to save memory while the viewer is in another app. The view then stays empty, so another one
 * takes its place. A reload would send a form a second time, and Android's view cannot even do that.
 */
function useView({ onEnd }: Pick<PageViewProps, "onEnd">, fail: (error: unknown) => void) {
  const [view, replace] = useReducer(
    ({ key }: { key: number }, isGivenUp: boolean) => ({ key: key + 1, isGivenUp }),
    { key: 0, isGivenUp: false },
  );
  const lastEnd = useRef(0);
  const end = () => {
    const isGivenUp = Date.now() - lastEnd.current < ENDS_AGAIN;
    lastEnd.current = Date.now();
    onEnd?.();
    replace(isGivenUp);
    if (isGivenUp) fail(new Error("The device has ended the page twice"));
  };
  return { ...view, replace, end };
}

export function PageView(props: PageViewProps) {
  const {
    ref,
    source,
    headers,
    onProgress,
    onLoadStart,
    onMessage,
    onNavigationState,
    renderFailure,
  } = props;
  const view = useRef<WebView>(null);
  const { finish, fail } = useOutcome(props);
  const { key, isGivenUp, replace, end } = useView(props, fail);
  useImperativeHandle(
    ref,
    () => ({
      goBack: () => view.current?.goBack(),
      goForward: () => view.current?.goForward(),
      reload: () => (view.current ? view.current.reload() : replace(false)),
      injectScript: (script) => view.current?.injectJavaScript(script),
    }),
    [replace],
  );

  const isToLoad = ({
    url,
    navigationType,
    isTopFrame,
  }: PageRequest & { isTopFrame?: boolean }) => {
    // Android asks about whole pages only, and leaves `isTopFrame` out.
    if (isTopFrame === false || IS_MADE_BY_PAGE.test(url)) return true;
    if (IS_WEB.test(url)) return props.shouldLoad?.({ url, navigationType }) ?? true;
    // Mail addresses, telephone numbers and links to other apps: the device decides which app opens them.
    links.open(url).catch(() => {});
    return false;
  };

  if (isGivenUp) return renderFailure?.(() => replace(false));
  return (
    <WebView
      {...(headers && { headers })}
      allowsFullscreenVideo={props.allowsFullscreen}
      allowsInlineMediaPlayback={props.inlineMedia}
      androidLayerType={LAYER}
      cacheEnabled
      injectedJavaScriptBeforeContentLoaded={props.scriptBeforeContent}
      key={key}
      mediaPlaybackRequiresUserAction={props.mediaNeedsGesture}
      nestedScrollEnabled={props.scrollEnabled}
      onContentProcessDidTerminate={end}
      onError={({ nativeEvent }) => fail(nativeEvent)}
      onHttpError={() => props.onErrorPage?.()}
      onLoad={({ nativeEvent }) => {
        finish();
        onNavigationState?.({ ...nativeEvent, loading: false });
      }}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onLoadStart={({ nativeEvent }) => {
        const isLoading = Platform.OS !== "android" || nativeEvent.loading;
        if (isLoading) onLoadStart?.();
        // Apple's devices report a start just before the page counts as loading.
        onNavigationState?.({ ...nativeEvent, loading: true });
        // Android also reports a start, but no end, when a page changes its own address.
        if (!isLoading) onNavigationState?.({ ...nativeEvent, loading: false });
      }}
      // Without a handler the device gives pages no way to send messages.
      onMessage={onMessage && (({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url))}
      onRenderProcessGone={end}
      onShouldStartLoadWithRequest={isToLoad}
      originWhitelist={["*"]}
      ref={view}
      renderError={renderFailure && (() => renderFailure(() => view.current?.reload()))}
      scrollEnabled={props.scrollEnabled}
      sharedCookiesEnabled={props.sharedCookies}
      source={source}
      style={[{ backgroundColor: "transparent" }, props.style]}
      testID={props.testID}
      userAgent={props.userAgent}
    />
  );
}
