import { expect, test } from "vitest";
import * as actions from "./navigationActions";
import { initialState, type NavigationState, navigationReducer } from "./navigationState";
import { activeRiverSelector } from "./selectors";

const after = (...steps: actions.NavigationAction[]) =>
  steps.reduce<NavigationState>(navigationReducer, initialState);
const stackOf = ({ stack }: NavigationState) =>
  stack.mainStack.map(({ route, action }) => [route, action]);

const home = actions.replace("/river/home");
const details = actions.push("/river/home/river/details");
const hookScreen = actions.push("/hooks/sign-in");
const film = actions.push("/playable/film");
const nextFilm = actions.setReplaceTop("/playable/next", {});

test.each<[string, actions.NavigationAction[], string[][]]>([
  ["a back names the new top", [home, details, actions.back()], [["/river/home", "POP"]]],
  [
    "a push names it anew",
    [home, details, actions.back(), details],
    [
      ["/river/home", "PUSH"],
      ["/river/home/river/details", "PUSH"],
    ],
  ],
  [
    "a back skips hook screens",
    [home, hookScreen, details, actions.back()],
    [["/river/home", "POP"]],
  ],
  [
    "a back with a route leads to the first screen",
    [home, details, details, details, actions.back({ route: "/river/home" })],
    [["/river/home", "POP"]],
  ],
  [
    "a screen in place of the top one leaves those below, however many hooks were shown",
    [home, details, hookScreen, film, hookScreen, hookScreen, nextFilm, nextFilm],
    [
      ["/river/home", "REPLACE"],
      ["/river/home/river/details", "PUSH"],
      ["/playable/next", "PUSH"],
    ],
  ],
  ["the only screen stays", [home, actions.back()], [["/river/home", "REPLACE"]]],
])("%s", (_, steps, stack) => {
  const state = after(...steps);
  expect(stackOf(state)).toEqual(stack);
  expect(state.location.pathname).toBe(stack.at(-1)?.[0]);
});

test("a film that is opened again keeps its record, and closing forgets everything", () => {
  const first = { id: "film", title: "As it plays" };
  const opened = after(
    actions.setVideoModalOpen(first, { mode: "MINIMIZED" }, undefined),
    actions.setPlayNextItemUrl("/next"),
    actions.setVideoModalOpen({ id: "film", title: "As the feed has it" }, {}, undefined),
  );
  expect(opened.options.videoModal).toMatchObject({ item: first, mode: "MAXIMIZED" });
  const closed = navigationReducer(opened, actions.setVideoModalClose());
  expect(closed).toEqual(initialState);
});

test("the menu shown is that of the last screen that has one", () => {
  const screen = (id: string, more = {}) => ({ id, type: "general_content", ...more });
  const rivers = {
    home: screen("home", { home: true, navigations: [] }),
    films: screen("films", { navigations: [] }),
    plain: screen("plain"),
  };
  const active = (pathname: string) => activeRiverSelector({ pathname, rivers })?.id;
  expect(active("/river/films/river/plain/playable/x")).toBe("films");
  expect(active("/river/plain")).toBe("home");
  expect(active("/")).toBe("home");
});
