import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { defaultTheme } from "@sunvale/plugins/theme/plugin";
import { expect, test } from "vitest";
import { makeThemes } from "./themes";

const plugin = (identifier: string, configuration: Record<string, unknown> | null) => ({
  name: identifier,
  identifier,
  type: "general",
  module: defaultTheme,
  configuration,
});

/** The framework registers the theme first, and the app registers it again. */
function themeOf(configuration: Record<string, unknown>, isTablet = false) {
  const plugins = [
    plugin("default-theme", { component_gutter_vertical: 1 }),
    plugin("default_theme", configuration),
  ];
  return makeThemes(plugins, isTablet)["base-theme"] ?? {};
}

test("a television's theme is the app's configuration over the defaults of its platform", () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const theme = themeOf({
    component_anchor_point_y: "240",
    screen_margin_top: "",
    component_margin_bottom: null,
  });
  expect(theme).toMatchObject({
    component_anchor_point_y: 240,
    screen_margin_top: 200,
    component_margin_bottom: 90,
    component_gutter_vertical: 25,
    component_padding_left: 124,
    app_background_color: "rgba(17, 17, 17, 1)",
  });
  expect(theme).not.toHaveProperty("horizontal_list_side_button_width");
});

test("a tablet has values of its own once they are switched on", () => {
  installHost(createMemoryHost({ os: "ios", isTV: false }));
  const configuration = { tablet_theme: true, tablet_component_padding_left: null };
  const tablet = themeOf(configuration, true);
  expect(tablet).toMatchObject({
    screen_padding_top: 30,
    status_theme: "light-content",
    modal_bottom_sheet_tablet_max_width: 650,
  });
  expect(tablet).not.toHaveProperty("component_padding_left");

  for (const theme of [themeOf(configuration), themeOf({}, true)]) {
    expect(theme).toMatchObject({ screen_padding_top: 25, component_padding_left: 20 });
    expect(Object.keys(theme).filter((key) => key.startsWith("tablet_"))).toEqual([]);
  }
});
