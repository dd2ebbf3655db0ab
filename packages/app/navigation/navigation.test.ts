import { expect, test, vi } from "vitest";
import { NOWHERE, river, startNavigation } from "./testing/startNavigation";

test("of two pushes within 200 ms only the second one opens", () => {
  const { navigation, routes } = startNavigation();
  navigation.launch();
  navigation.navigate({ item: river("gate"), action: "PUSH", options: {} });
  vi.advanceTimersByTime(150);
  navigation.navigate({ item: river("series"), action: "PUSH", options: {} });
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home", "/river/home/river/series"]);
});

test("the launch opens home at once and keeps a link that waits already", () => {
  const { navigation, routes } = startNavigation();
  navigation.navigate({ item: river("series"), action: "PUSH", options: {} });
  navigation.launch();
  expect(routes()).toEqual(["/river/home"]);
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home", "/river/home/river/series"]);
});

test("an item that leads nowhere changes nothing", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  go("PUSH", NOWHERE);
  expect(routes()).toEqual(["/river/home"]);
});

test("whoever goes back no longer gets the screen that they asked for before", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  go("PUSH", river("series"));
  navigation.navigate({ item: river("gate"), action: "REPLACE_TOP", options: {} });
  navigation.goBack(navigation.getState());
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home"]);
});

test("at home, whoever goes back at once only takes back what they asked for", () => {
  const { navigation, go, routes } = startNavigation();
  navigation.launch();
  expect(navigation.stayHome()).toBe(false);
  navigation.navigate({ item: river("series"), action: "PUSH", options: {} });
  expect(navigation.stayHome()).toBe(true);
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home"]);

  go("PUSH", river("series"));
  navigation.navigate({ item: river("gate"), action: "PUSH", options: {} });
  expect(navigation.stayHome()).toBe(false);
});
