import type { NavigationItem, NavigationOptions } from "@sunvale/foundation/navigation/model";
import { expect, test, vi } from "vitest";
import type { OpeningAction } from "./navigation";
import { replace } from "./navigationActions";
import { createNavigationStore } from "./navigationStore";
import { NOWHERE, river, startNavigation } from "./testing/startNavigation";

test("of several pushes within 200 ms only the last one opens, and the others are refused", () => {
  const { navigation, routes } = startNavigation();
  navigation.launch();
  const onRefused = vi.fn();
  for (const id of ["gate", "gate", "series"]) {
    expect(onRefused).not.toHaveBeenCalled();
    navigation.navigate({ item: river(id), action: "PUSH", options: { onRefused } });
    vi.advanceTimersByTime(150);
  }
  vi.advanceTimersByTime(50);
  expect(routes()).toEqual(["/river/home", "/river/home/river/series"]);
  expect(onRefused).toHaveBeenCalledOnce();
});

test("the launch opens home at once and keeps a link that waits already", () => {
  const { navigation, routes } = startNavigation();
  navigation.navigate({ item: river("series"), action: "PUSH", options: {} });
  navigation.launch();
  expect(routes()).toEqual(["/river/home"]);
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home", "/river/home/river/series"]);
});

test("a link to another series leaves the open one, although both have the same route", () => {
  const onLeave = vi.fn();
  const { dispatch } = createNavigationStore(false, { onLeave });
  const left = ["a", "a", "b"].map((id) => {
    onLeave.mockClear();
    dispatch(replace("/river/series", { screen: river("series"), entry: { id } }));
    return onLeave.mock.calls.length;
  });
  expect(left).toEqual([1, 0, 1]);
});

test("an item that leads nowhere opens nothing", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  go("PUSH", NOWHERE);
  expect(routes()).toEqual(["/river/home"]);
});

test("a screen that is opened with more than the layout holds shows all of it", () => {
  const { navigation, go } = startNavigation([], [river("gate", { general: { a: 1 } })]);
  navigation.launch();
  const callback = vi.fn();
  go("PUSH", Object.assign(river("gate"), { callback }));
  const { entry } = Object(navigation.getState().location.state);
  expect(entry).toMatchObject({ general: { a: 1 }, callback });
});

test("each item names the feed of the next film, but only another film does so while one is open", () => {
  const films = ["a", "b"].map((id) => river(id, { plugin_type: "player" }));
  const { navigation, go } = startNavigation([], films);
  navigation.launch();
  const ask = (item: NavigationItem) => {
    go("PUSH", { ...item, extensions: { play_next_feed_url: `after ${item.id}` } });
    return navigation.getState().options.videoModal.playNextItemUrl;
  };
  const outside = { id: "page", link: { href: "https://a.example?external_url=true" } };
  const asked = [NOWHERE, outside, river("a"), NOWHERE, outside, river("b"), river("series")];
  expect(asked.map(ask)).toEqual([
    "after x",
    "after page",
    "after a",
    "after a",
    "after a",
    "after b",
    "after b",
  ]);
});

test("going back cancels the screen that was requested before", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  go("PUSH", river("series"));
  navigation.navigate({ item: river("gate"), action: "REPLACE_TOP", options: {} });
  navigation.goBack(navigation.getState());
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home"]);
});

test("closing a film cancels the next one that was requested, but no other screen", () => {
  const { navigation, routes } = startNavigation();
  navigation.launch();
  const openWhileClosing = (action: OpeningAction, options: NavigationOptions) => {
    navigation.navigate({ item: river("series"), action, options });
    navigation.closeVideoModal();
    vi.advanceTimersByTime(200);
    return routes();
  };
  expect(openWhileClosing("REPLACE_TOP", { mode: "MINIMIZED" })).toEqual(["/river/home"]);
  expect(openWhileClosing("PUSH", {})).toEqual(["/river/home", "/river/home/river/series"]);
});

test("going back before a screen opens keeps the current screen", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  expect(navigation.takeBack()).toBe(false);
  go("PUSH", river("series"));
  const before = routes();
  for (const action of ["PUSH", "REPLACE"] as const) {
    const onRefused = vi.fn();
    navigation.navigate({ item: river("gate"), action, options: { onRefused } });
    expect([navigation.takeBack(), navigation.takeBack()]).toEqual([true, false]);
    expect(onRefused).toHaveBeenCalledOnce();
    vi.advanceTimersByTime(200);
    expect(routes()).toEqual(before);
  }

  // Going home is a step back itself, so Back must not cancel it.
  navigation.goHome();
  expect(navigation.takeBack()).toBe(false);
});
