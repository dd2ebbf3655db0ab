/*
 * Tests the device's `PageView` without a device. A mocked `WebView` draws nothing and keeps the
 * properties it receives in `device.view`, so a test renders `PageView` to a string and then calls
 * those handlers as the native side would. The captured properties are shared by the tests and
 * replaced by each render.
 */
import { renderToString } from "react-dom/server";
import { Platform } from "react-native";
import type { WebViewProps } from "react-native-webview";
import { expect, it, vi } from "vitest";

/**
 * Vitest moves `vi.mock` above the imports, so what its factories use has to be hoisted as well.
 */
const device = vi.hoisted(() => ({ view: {} as WebViewProps }));
vi.mock("react-native-webview", () => ({
  WebView(props: WebViewProps) {
    device.view = props;
    return null;
  },
}));
const opened = vi.hoisted(() => vi.fn(async (_url: string) => {}));
vi.mock("../native/services", () => ({ links: { open: opened } }));

// The import names the file's ending, because browsers have another `PageView`.
const { PageView } = await import("./PageView.tsx");

const source = { uri: "https://a.example/" };

it("asks about whole pages, also where the device does not say which they are", () => {
  const shouldLoad = vi.fn(() => false);
  renderToString(<PageView shouldLoad={shouldLoad} source={source} />);
  const asks = device.view.onShouldStartLoadWithRequest as unknown as (request: object) => boolean;
  const url = "https://b.example/";
  // Only a definite `isTopFrame: false` is let through unasked. The mail address goes to
  // `links.open` instead, so four requests make two calls of `shouldLoad`.
  expect([
    asks({ url }),
    asks({ url, isTopFrame: true }),
    asks({ url, isTopFrame: false }),
    asks({ url: "mailto:help@a.example" }),
  ]).toEqual([false, false, true, false]);
  expect(shouldLoad).toHaveBeenCalledTimes(2);
  expect(opened).toHaveBeenCalledExactlyOnceWith("mailto:help@a.example");
});

it("reports only the failure of a page, even if the device reports the page as finished first", () => {
  vi.useFakeTimers();
  const told: unknown[] = [];
  renderToString(
    <PageView
      onError={(error) => told.push(error)}
      onLoadEnd={() => told.push("there")}
      source={source}
    />,
  );
  const { onLoad, onError } = device.view;
  const event = (nativeEvent: object) => ({ nativeEvent }) as never;
  // The load comes first and the error follows before any timer runs, so "there" may be told only
  // after a delay, which the error cancels.
  onLoad?.(event({}));
  onError?.(event({ code: -2 }));
  vi.runAllTimers();
  expect(told).toEqual([{ code: -2 }]);
  onLoad?.(event({}));
  vi.runAllTimers();
  expect(told).toEqual([{ code: -2 }, "there"]);
  vi.useRealTimers();
});

it.each([
  { os: "ios", loading: false, told: ["start", true] },
  { os: "android", loading: true, told: ["start", true] },
  // The page has changed its own address, so Android reports no end.
  { os: "android", loading: false, told: [true, false] },
])("reports a start on $os as $told if the device says loading: $loading", (row) => {
  vi.spyOn(Platform, "OS", "get").mockReturnValue(row.os as never);
  const told: unknown[] = [];
  renderToString(
    <PageView
      onLoadStart={() => told.push("start")}
      onNavigationState={({ loading }) => told.push(loading)}
      source={source}
    />,
  );
  // iOS tells a start even with `loading: false`; on Android that value yields `true` and `false`
  // without "start".
  device.view.onLoadStart?.({ nativeEvent: { loading: row.loading } } as never);
  expect(told).toEqual(row.told);
  vi.restoreAllMocks();
});
