/*
 * Checks how configured values become styles on different televisions. Each case installs a memory
 * host for one system and then parses the styles afresh, since the result depends on both.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { lookupIn } from "./lookup";
import { parsedStyles } from "./transportStyles";

/**
 * The host has to be installed before parsing, or the keys would be resolved for the system of an
 * earlier case.
 */
const stylesOn = (os: string, configuration: Record<string, unknown>) => {
  installHost(createMemoryHost({ os, isTV: true }));
  return parsedStyles(lookupIn(configuration));
};

// A key for the device wins over the general one, but a size of 0 there counts as unset: the
// second case goes on to "28", read as the number 28. An empty general value leads to the default,
// 25.
test.each<[string, Record<string, unknown>, number]>([
  ["samsung_tv", { menu_item_samsung_font_size: 30, menu_item_font_size: 28 }, 30],
  ["samsung_tv", { menu_item_samsung_font_size: 0, menu_item_font_size: "28" }, 28],
  ["lg_tv", { menu_item_lg_font_size: 31, menu_item_samsung_font_size: 30 }, 31],
  ["android", { menu_item_android_font_size: 32 }, 32],
  ["samsung_tv", { menu_item_font_size: "" }, 25],
])("on %s, %j writes languages in size %d", (os, configuration, size) => {
  expect(stylesOn(os, configuration).listItemText.fontSize).toBe(size);
});

test("each kind of television has its own texts above a film", () => {
  const configuration = {
    android_tv_player_time_font_size: 22,
    lg_tv_player_time_font_size: 24,
  };
  // The web has no key of its own here and gets the default of 20.
  const sizes = ["android", "lg_tv", "web"].map((os) => stylesOn(os, configuration).time.fontSize);
  expect(sizes).toEqual([22, 24, 20]);
});

test("colours may come alpha first, and no border is a border of 0", () => {
  const styles = stylesOn("android", {
    audio_player_background_color: "#80AABBCC",
    close_border_thickness: 0,
    button_border_color: "",
  });
  expect(styles.transportInfoAudio.backgroundColor).toBe("#AABBCC80");
  expect(styles.closeButton.borderWidth).toBe(0);
  expect(styles.button.borderColor).toBe("rgba(239, 239, 239, 1)");
});
