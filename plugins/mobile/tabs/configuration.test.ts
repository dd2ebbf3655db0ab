/*
 * Checks how stored tab settings become typed values, and how label, container and shadow styles
 * follow from them. Most cases feed a small record to the parser and compare one result. A memory
 * host stands in for the device, since label styles depend on the running system.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, it } from "vitest";
import { getContainerStyle } from "./ComponentsView";
import { parseConfiguration } from "./configuration";
import { applyStringTransformation, getLabelStyle } from "./labels";
import { getOpacityFromHexColor } from "./shadow";

// With `ios` as the system, label styles are read from the keys containing `_ios_`.
beforeEach(() => installHost(createMemoryHost({ os: "ios", isTV: false })));

// Empty text and text that is no number give the default, while 0 is a value and stays. `Boolean`
// turns any non-empty text into true, so "false" is read as true.
it.each([
  ["display_mode_tab_width", "120", 120],
  ["display_mode_tab_width", "", 80],
  ["display_mode_tab_width", "wide", 80],
  ["display_mode_tab_width", 0, 0],
  ["sticky_tab_bar", "false", true],
  ["sticky_tab_bar", "", true],
  ["sticky_tab_bar", false, false],
  ["components_container_padding_top", undefined, undefined],
  ["components_container_padding_top", "8", 8],
])("%s %j is read as %j", (key, value, expected) => {
  expect(parseConfiguration({ styles: { [key]: value } })[key]).toBe(expected);
  // `general` wins over the "7" in `styles`, even when it holds the key with the value undefined.
  expect(parseConfiguration({ styles: { [key]: "7" }, general: { [key]: value } })[key]).toBe(
    expected,
  );
});

it("labels are bold until the selected one has a font", () => {
  const plain = parseConfiguration({});
  expect([true, false].map((selected) => getLabelStyle(plain, selected))).toEqual([
    expect.objectContaining({ fontWeight: "bold", color: "rgba(0, 125, 255, 1)" }),
    expect.objectContaining({ fontWeight: "bold", letterSpacing: -0.4, fontSize: 13 }),
  ]);
  // Only the active label gets a font here, yet the unselected one loses its bold weight too.
  const named = parseConfiguration({ styles: { text_label_active_ios_font_family: "Ubuntu" } });
  expect([true, false].map((selected) => getLabelStyle(named, selected).fontWeight)).toEqual([
    undefined,
    undefined,
  ]);
});

it.each([
  ["default", "new Films"],
  ["uppercase", "NEW FILMS"],
  ["capitalise", "New Films"],
  ["capitalize", "New Films"],
  ["reversed", "new Films"],
])("a label with the transform %s", (transform, expected) => {
  expect(applyStringTransformation("new Films", transform)).toBe(expected);
});

it.each([
  [true, 24],
  [false, 8],
])("tablets may have a space of their own around the components: %s", (isTablet, paddingTop) => {
  const configuration = parseConfiguration({
    styles: {
      tablet_theme: true,
      components_container_padding_top: 8,
      components_container_padding_left: 8,
      tablet_components_container_padding_top: 24,
    },
  });
  // On a tablet the missing left padding becomes 0 and does not borrow the 8 set for phones.
  const style = getContainerStyle(configuration, isTablet, "navy");
  const paddingLeft = isTablet ? 0 : 8;
  expect(style).toMatchObject({ paddingTop, paddingLeft, backgroundColor: "navy" });
});

// The last item between the parentheses is the opacity; a colour without parentheses yields 1.
it.each([
  ["rgba(0, 0, 0, 0.10)", 0.1],
  ["black", 1],
])("a shadow in %s has the opacity %d", (color, opacity) => {
  expect(getOpacityFromHexColor(color)).toBe(opacity);
});
