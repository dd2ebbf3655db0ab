import { useImperativeHandle, useLayoutEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useLatest } from "../useLatest";
import type { PageViewProps } from "./contract";
import { type FramedPage, showInFrame } from "./framedPage";

/** Pages of the app's own origin can exchange messages with the app, as on a device; others are only shown. */
export function PageView(props: PageViewProps) {
  const { ref, source, allowsFullscreen = true, mediaNeedsGesture = true, scrollEnabled } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const page = useRef<FramedPage>(null);
  const latest = useLatest(props);

  useLayoutEffect(() => {
    if (!frame.current) return;
    const shown = showInFrame(frame.current, () => latest.current);
    page.current = shown;
    return shown.close;
  }, []);

  useLayoutEffect(() => page.current?.open(source.uri), [source.uri]);

  useImperativeHandle(
    ref,
    () => ({
      goBack: () => page.current?.goBack(),
      goForward: () => page.current?.goForward(),
      reload: () => page.current?.reload(),
      injectScript: (script) => page.current?.injectScript(script),
    }),
    [],
  );

  return (
    <View style={props.style} testID={props.testID}>
      <iframe
        allow={mediaNeedsGesture ? undefined : "autoplay"}
        allowFullScreen={allowsFullscreen}
        ref={frame}
        scrolling={scrollEnabled === false ? "no" : undefined}
        style={{ ...StyleSheet.absoluteFill, width: "100%", height: "100%", border: 0 }}
        title="Web page"
      />
    </View>
  );
}
