import { renderToString } from "react-dom/server";
import { expect, it, vi } from "vitest";

const device = vi.hoisted(() => ({ asks: (_request: object): boolean => true }));
vi.mock("react-native-webview", () => ({
  WebView({ onShouldStartLoadWithRequest }: { onShouldStartLoadWithRequest: typeof device.asks }) {
    device.asks = onShouldStartLoadWithRequest;
    return null;
  },
}));
const opened = vi.hoisted(() => vi.fn(async (_url: string) => {}));
vi.mock("../native/services", () => ({ links: { open: opened } }));

// With its ending, since a page has another view.
const { PageView } = await import("./PageView.tsx");

it("asks about whole pages, also where the device does not say which they are", () => {
  const shouldLoad = vi.fn(() => false);
  renderToString(<PageView shouldLoad={shouldLoad} source={{ uri: "https://a.example/" }} />);
  const url = "https://b.example/";
  expect([
    device.asks({ url }),
    device.asks({ url, isTopFrame: true }),
    device.asks({ url, isTopFrame: false }),
    device.asks({ url: "mailto:help@a.example" }),
  ]).toEqual([false, false, true, false]);
  expect(shouldLoad).toHaveBeenCalledTimes(2);
  expect(opened).toHaveBeenCalledExactlyOnceWith("mailto:help@a.example");
});
