/*
 * Draws the group header from a few configured values and checks the inflated elements. `draw`
 * runs the same steps as the plugin, with a fixed theme and without the master cell builder, then
 * picks out the row, its start box, the title and the button.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { configInflater } from "@sunvale/rendering/cells/inflate";
import { expect, it } from "vitest";
import { fillCellValues } from "../cellValues";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

const FEED = { id: "feed", title: "Trending now", extensions: { group: { label: "For you" } } };

/**
 * The host has to be installed before `getManifest` runs, because the manifest's defaults differ
 * between phones and TVs.
 */
function draw(isTV: boolean, configured: ConfigurationValues = {}, feed = {}) {
  installHost(createMemoryHost({ os: "android", isTV }));
  const manifest = getManifest();
  const tree = viewTree({
    values: fillCellValues(manifest, { styles: configured }),
    defaults: populateConfigurationValues(manifest.styles.fields, {}),
    theme: { component_padding_left: 16 },
  });
  const row = configInflater({ ...FEED, ...feed })(tree);
  // With the button off, the row has one element and `button` is undefined. The title is the last
  // element of the start box, whether or not a badge comes before it.
  const [start, button] = row.elements ?? [];
  return { row, start, button, title: start?.elements?.at(-1) };
}

it("heads a group with its title, and on phones with a button", () => {
  const television = draw(true);
  // The theme's left padding is 16 here too, so 124 shows that the manifest's own padding goes
  // before the theme's.
  expect(television.row.style).toMatchObject({ paddingLeft: 124, marginBottom: 30 });
  expect(television.title?.style).toMatchObject({ fontSize: 33, fontFamily: "Ubuntu-Medium" });
  expect(television.button).toBeUndefined();
  // In `viewTree` the text "false" would be truthy and draw the button, so this needs
  // `fillCellValues` to have turned it into something falsy.
  expect(draw(true, { button_element_switch: "false" }).button).toBeUndefined();

  const phone = draw(false);
  expect(phone.row.style).toMatchObject({ paddingLeft: 16, paddingTop: 16 });
  expect(phone.title?.style).toMatchObject({ fontSize: 22, fontFamily: "Roboto-Bold" });
  expect(phone.button?.elements?.[0]?.props.label).toBe("More");
});

// An empty title stays empty and is not replaced. A custom path that leads nowhere gives its first
// part, "extensions", as the label.
it.each([
  [{}, {}, "Trending now"],
  [{}, { title: "" }, ""],
  [{ title_text_custom_data_key: "extensions.group.label" }, {}, "For you"],
  [{ title_text_custom_data_key: "extensions.group.label" }, { extensions: {} }, "extensions"],
])("takes the title that %o names in %o", (key, feed, title) => {
  // The custom path comes with "other" as the data key. Without a custom path nothing is
  // configured, and the manifest's default key picks the title.
  const configured =
    "title_text_custom_data_key" in key ? { title_text_data_key: "other", ...key } : {};
  expect(draw(true, configured, feed).title?.props.label).toBe(title);
});

it("takes sizes that are stored as texts, and its own for those that are stored empty", () => {
  const { title, start } = draw(true, {
    title_text_android_line_height: "44",
    title_text_android_font_size: "",
    badge_asset_switch: true,
    asset_aspect_ratio: "16x9",
  });
  expect(title?.style).toMatchObject({ lineHeight: 44, fontSize: 33 });
  expect(start?.elements?.[0]?.style?.aspectRatio).toBeCloseTo(16 / 9);
});
