/*
 * Checks how layoutFrom brings a layout into the form that the code reads: what it repairs, what
 * it leaves out and when it throws. The tests of repairs build on a valid home screen, because
 * without one the whole layout is rejected. Their expected values show that an odd optional member
 * goes alone, while a record that lacks a required one goes as a whole.
 */
import { configurationFiles } from "@sunvale/config/service/service";
import { expect, test, vi } from "vitest";
import { coreAppLogger } from "../logging/loggers";
import { layoutFrom } from "./layoutForm";

test.each(["tv", "mobile"] as const)(
  "a layout that is right stays the same object: %s",
  (device) => {
    const { layout } = configurationFiles("", device);
    expect(layoutFrom(layout)).toBe(layout);
  },
);

const screen = { id: "home", type: "general_content", home: true };

test("a layout without a home screen, or of an unknown version, is of no use", () => {
  for (const screens of [
    undefined,
    null,
    {},
    [],
    [null],
    [{ name: "Home" }],
    [{ ...screen, home: {} }],
  ])
    expect(() => layoutFrom({ screens })).toThrow('"home": true');
  // The home screen is valid here, so the version alone makes it throw.
  expect(() => layoutFrom({ screens: [screen], api_version: "v3" })).toThrow("api_version");
});

test("switches may be stored as 1 and 0, and no copy of the home screen takes its place", () => {
  // All three screens share the id "home". The second is the home screen and keeps it; the others
  // are renamed by their index, 0 and 2.
  const switches = [0, 1, 0];
  const screens = switches.map((home) => ({ ...screen, home }));
  expect(layoutFrom({ screens })?.screens).toEqual([
    { ...screen, id: "nameless-0", home: false },
    screen,
    { ...screen, id: "nameless-2", home: false },
  ]);
});

const rail = { id: "rail", component_type: "horizontal_list_kf" };
const menu = { id: "menu", category: "menu", nav_items: [] };
const item = { id: "films", type: "nav_screen" };

// The number in a "nameless" id is the index in the given list, gaps included: the rail at index 2
// becomes "nameless-2" although the component before it is dropped.
test.each<[string, given: object, expected: object]>([
  [
    "components that are none",
    {
      ui_components: [null, 7, "rail", [], {}, { id: "a" }, { ...rail, component_type: {} }, rail],
    },
    { ui_components: [rail] },
  ],
  [
    "a component whose id is a number, or missing",
    { ui_components: [{ ...rail, id: 12 }, { component_type: "hero-kf" }] },
    {
      ui_components: [
        { ...rail, id: "12" },
        { id: "nameless-1", component_type: "hero-kf" },
      ],
    },
  ],
  [
    "components that repeat an id",
    { ui_components: [rail, { ...rail, component_type: {} }, rail, { ...rail, id: "other" }] },
    { ui_components: [rail, { ...rail, id: "nameless-2" }, { ...rail, id: "other" }] },
  ],
  [
    "odd values in a component",
    {
      ui_components: [
        {
          ...rail,
          rules: null,
          styles: [],
          ui_components: { rail },
          localizations: { en: null, he: { title_override: null } },
          data: { source: {}, mapping: { a: null, b: { source: "entry", property: "id" } } },
        },
      ],
    },
    {
      ui_components: [
        {
          ...rail,
          rules: null,
          localizations: { he: { title_override: null } },
          data: { mapping: { b: { source: "entry", property: "id" } } },
        },
      ],
    },
  ],
  ["no type", { type: null }, {}],
  [
    "a gap among a group's children",
    { ui_components: [{ ...rail, ui_components: [null, rail] }] },
    { ui_components: [{ ...rail, ui_components: [rail] }] },
  ],
  [
    "hooks and menus that are none",
    { hooks: { preload_plugins: [null, {}, { screen_id: 7 }] }, navigations: [null, { id: "a" }] },
    { hooks: { preload_plugins: [{ screen_id: "7" }] }, navigations: [{ id: "a" }] },
  ],
])("a screen with %s takes the form that all code reads", (_, given, expected) => {
  // A null type expects no change, because the default "general_content" is what `screen` holds
  // already.
  expect(layoutFrom({ screens: [{ ...screen, ...given }] })?.screens).toEqual([
    { ...screen, ...expected },
  ]);
});

test("menus have lists of items, and content types have screens", () => {
  // The items are numbered in the same way: null is index 0, the item that loses its data is 1,
  // and the repeated "films" is 2.
  const navigations = [
    { ...menu, nav_items: {} },
    { ...menu, nav_items: [null, { ...item, data: 7 }, item] },
  ];
  // Neither video nor audio names a screen, so both entries are dropped.
  const content_types = { video: null, audio: {}, series: { screen_id: "home" } };
  expect(layoutFrom({ screens: [screen], navigations, content_types })).toEqual({
    api_version: "v1",
    screens: [screen],
    navigations: [menu, { ...menu, nav_items: [item, { ...item, id: "nameless-2" }] }],
    content_types: { series: { screen_id: "home" } },
  });
});

test("names the types of entries that would open without the hooks of their screen", () => {
  const warned = vi.spyOn(coreAppLogger, "warning");
  const layout = (video: string) => ({
    screens: [screen],
    content_types: { series: { screen_id: "home" }, video: { screen_id: video } },
  });
  layoutFrom(layout("home"));
  expect(warned).not.toHaveBeenCalled();
  layoutFrom(layout("playr"));
  // The count covers both layouts, and the pattern leaves no room for series before video.
  expect(warned).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/: video$/));
});
