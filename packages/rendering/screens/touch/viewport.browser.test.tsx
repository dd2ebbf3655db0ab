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
    [700, "in"],
    [800, "in"],
    [1300, "out"],
    [900, "in"],
  ] as const) {
    list.scrollTop = top;
    await expect.poll(() => seen.mock.lastCall).toEqual([expected]);
  }
  const told = seen.mock.calls.flat();
  expect(told.filter((each, index) => each === told[index - 1])).toEqual([]);
});
