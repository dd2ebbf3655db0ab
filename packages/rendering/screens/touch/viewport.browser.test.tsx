/*
 * Runs the viewport tracking in a real browser, with scrolling views 500 high. One test follows a
 * single view as it enters and leaves the visible area, the other a list that asks for further
 * pages below other content. Both set the scroll position directly and then wait, since reports
 * and measurements arrive later.
 */
import { useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { expect, it, vi } from "vitest";
import { render } from "vitest-browser-react";
import { MapPlace } from "./MapPlace";
import { useEndReached } from "./useEndReached";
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
  // The view lies from 1000 to 1100. At 700 the visible area reaches 1200 and includes it, while
  // at 1300 it starts below it.
  for (const [top, expected] of [
    [700, "in"],
    [800, "in"],
    [1300, "out"],
    [900, "in"],
  ] as const) {
    list.scrollTop = top;
    await expect.poll(() => seen.mock.lastCall).toEqual([expected]);
  }
  // No two neighbouring calls may be equal: the step from 700 to 800 leaves the view visible and
  // must not report it again.
  const told = seen.mock.calls.flat();
  expect(told.filter((each, index) => each === told[index - 1])).toEqual([]);
});

it("has a list below others ask for each of its pages once, as the viewer comes near its end", async () => {
  const pages: number[] = [];
  let isFailing = false;
  let showList = () => {};
  let growAbove = () => {};
  const List = () => {
    const view = useRef<View>(null);
    const [count, setCount] = useState(1);
    useEndReached(view, () => {
      pages.push(count + 1);
      if (!isFailing) setCount(count + 1);
    });
    return <View ref={view} style={{ height: count * 2000 }} />;
  };
  const Screen = () => {
    const [isShown, setIsShown] = useState(false);
    const [above, setAbove] = useState(100);
    showList = () => setIsShown(true);
    growAbove = () => setAbove(200);
    return (
      <View style={{ height: 500 }}>
        <ViewportTracker>
          <ScrollView testID="screen">
            <View style={{ height: above }} />
            <MapPlace heldLength={undefined} isShown={isShown} onLength={() => {}}>
              <List />
            </MapPlace>
          </ScrollView>
        </ViewportTracker>
      </View>
    );
  };
  const { container } = await render(<Screen />);
  const screen = container.querySelector("[data-testid=screen]") ?? container;
  const scrollTo = async (top: number) => {
    screen.scrollTop = top;
    await new Promise((resolve) => setTimeout(resolve, 300));
    return pages;
  };
  expect(await scrollTo(0)).toEqual([]);
  showList();
  // The list starts at 100 and is 2000 long, so 1600 remain below the visible area, more than the
  // two visible heights, 1000, at which a page is requested.
  expect(await scrollTo(0)).toEqual([]);
  // Now 2000 - 600 - 500 = 900 remain, which is near enough.
  expect(await scrollTo(700)).toEqual([2]);
  isFailing = true;
  expect(await scrollTo(2700)).toEqual([2, 3]);
  growAbove();
  // The list has moved down by 100 and the scroll position too, so 900 remain as before. Neither
  // length nor nearness has changed, and nothing is requested.
  expect(await scrollTo(2800)).toEqual([2, 3]);
  isFailing = false;
  // Going back to the top resets the nearness, so coming near the end again repeats the request
  // for page 3 that failed.
  await scrollTo(0);
  expect(await scrollTo(2800)).toEqual([2, 3, 3]);
});
