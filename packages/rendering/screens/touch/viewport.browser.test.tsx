import { ScrollView, View } from "react-native";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { ViewportAware } from "./ViewportAware";
import { ViewportTracker } from "./ViewportTracker";

it("tells a view when it scrolls in, and when it scrolls out", async () => {
  const seen = vi.fn();
  const { container } = await render(
    <View style={{ height: 500 }}>
      <ViewportTracker>
        <ScrollView testID="list">
          <View style={{ height: 1000 }} />
          <ViewportAware onViewportEnter={() => seen("in")} onViewportLeave={() => seen("out")}>
            <View style={{ height: 100 }} />
          </ViewportAware>
          <View style={{ height: 1000 }} />
        </ScrollView>
      </ViewportTracker>
    </View>,
  );
  const list = container.querySelector("[data-testid=list]") ?? container;
  for (const [top, expected] of [
    [700, ["in"]],
    [800, ["in"]],
    [1300, ["in", "out"]],
    [900, ["in", "out", "in"]],
  ] as const) {
    list.scrollTop = top;
    await new Promise((resolve) => setTimeout(resolve, 150));
    expect(seen.mock.calls.flat()).toEqual(expected);
  }
});
