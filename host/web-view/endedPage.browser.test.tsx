import type { WebViewProps } from "react-native-webview";
import { expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";

const device = vi.hoisted(() => ({ view: {} as WebViewProps, opened: [] as unknown[] }));
vi.mock("react-native-webview", async () => {
  const { useEffect } = await import("react");
  return {
    WebView(props: WebViewProps) {
      device.view = props;
      useEffect(() => void device.opened.push(props.source), []);
      return "the page";
    },
  };
});
vi.mock("../native/services", () => ({ links: {} }));

// The import names the file's ending, because browsers have another `PageView`.
const { PageView } = await import("./PageView.tsx");

test.each(["onContentProcessDidTerminate", "onRenderProcessGone"] as const)(
  "a page that the device ends (%s) is opened again, but not endlessly",
  async (event) => {
    vi.useFakeTimers({ toFake: ["Date"] });
    device.opened = [];
    const first = { uri: "https://a.example/1" };
    const third = { uri: "https://a.example/3" };
    const draw = (source: typeof first) => (
      <PageView
        onEnd={() => void screen.rerender(draw(third))}
        renderFailure={(reload) => (
          <button onClick={reload} type="button">
            Reload
          </button>
        )}
        source={source}
      />
    );
    const screen = await render(draw(first));
    const end = () => device.view[event]?.({} as never);
    end();
    await expect.poll(() => device.opened).toEqual([first, third]);
    vi.advanceTimersByTime(60_000);
    end();
    await expect.poll(() => device.opened).toEqual([first, third, third]);
    end();
    await screen.getByText("Reload").click();
    await expect.poll(() => device.opened).toEqual([first, third, third, third]);
    await expect.element(screen.getByText("the page")).toBeVisible();
    vi.useRealTimers();
  },
);
