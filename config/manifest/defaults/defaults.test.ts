/*
 * Pins the number of fields that the default configurations give to a content screen and to a
 * player on each platform, and checks the lookup by name. A field added to or removed from a
 * shared set shows up as a changed count.
 */
import { afterEach, expect, it, vi } from "vitest";
import { flattenFields } from "../fieldTypes";
import { getDefaultConfiguration } from "./defaultConfigurations";
import { generalContent } from "./generalContent";
import { player } from "./player";

afterEach(() => vi.restoreAllMocks());

it("describes a content screen in five sections", () => {
  const sections = generalContent();
  expect(Object.keys(sections)).toEqual([
    ...["general", "styles", "localizations", "advertising", "rules"],
  ]);
  const fields = Object.values(sections).flatMap((section) => flattenFields(section.fields));
  expect(fields).toHaveLength(26);
});

// The sums show the sets that platforms share: Samsung has 1 + 38 + 63 + 5 = 107 style fields, LG
// lacks the single one, and Roku has the last 5 alone.
it.each([
  ["ios_for_kiteframe", 123, 5],
  ["android_for_kiteframe", 123, 5],
  ["samsung_tv", 1 + 38 + 63 + 5, 1],
  ["lg_tv", 38 + 63 + 5, 1],
  ["tvos_for_kiteframe", 63 + 5, 1],
  ["roku", 5, 1],
])("gives a player on %s its fields", (platform, styles, general) => {
  const sections = player({ platform });
  const keys = flattenFields(sections.styles.fields).map(({ key }) => key);
  expect(keys).toHaveLength(styles);
  // A set drops duplicates, so equal sizes prove that no key occurs twice.
  expect(new Set(keys).size).toBe(styles);
  expect(sections.general.fields).toHaveLength(general);
  expect(flattenFields(sections.custom_configuration_fields)).toHaveLength(styles + general);
});

it("knows no set by another name", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  // Every plain object inherits `constructor`, so this name would slip through a lookup that
  // doesn't check for own properties.
  expect(getDefaultConfiguration("constructor", { platform: "web" })).toBeNull();
  expect(warn.mock.calls[0]?.[0]).toContain("Available keys: general-content,player");
});
