/*
 * Checks the three television cells by drawing their trees from a manifest and a few stored
 * settings, then looking at the flat list of elements that comes out. Nothing is rendered on a
 * screen, so sizes are the ones written into the styles. A fresh Android TV host is installed
 * before each test, and a test about another platform installs its own over it. Several
 * expectations rely on the order of the elements or on manifest defaults, so a changed default can
 * fail a test here.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import type { CellState } from "@sunvale/rendering/model";
import { beforeEach, describe, expect, it } from "vitest";
import {
  addresses,
  type Drawing,
  drawTree,
  ENTRY,
  labels,
  ofType,
} from "../../cells/testing/drawTree";
import { getManifest as getManifest1 } from "./cell-1/manifest";
import { viewTree as viewTree1 } from "./cell-1/viewTree";
import { getManifest as getManifest2 } from "./cell-2/manifest";
import { viewTree as viewTree2 } from "./cell-2/viewTree";
import { getManifest as getManifest3 } from "./cell-3/manifest";
import { viewTree as viewTree3 } from "./cell-3/viewTree";

const CELLS = {
  1: { getManifest: getManifest1, viewTree: viewTree1 },
  2: { getManifest: getManifest2, viewTree: viewTree2 },
  3: { getManifest: getManifest3, viewTree: viewTree3 },
};

/**
 * Settings that a test leaves out keep the defaults of that cell's manifest.
 */
const draw = (cell: keyof typeof CELLS, drawing?: Drawing) => drawTree(CELLS[cell], drawing);

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

describe("a cell without any configuration", () => {
  // Cell 3 loses its border of 4 on each side, 400 - 8 = 392, and 392 * 9 / 16 is 220.5. Its width
  // is given as a text to show that this is read as a number. The picture of cell 2 has a width
  // setting of its own, so it stays at 352 in a cell of 1000.
  it.each([
    [1, 400, { width: 384, height: 216 }],
    [2, 1000, { width: 352, height: 198 }],
    [3, "400", { width: 392, height: 220.5 }],
  ] as const)("number %s in a width of %s has a picture of %o", (cell, width, size) => {
    const elements = draw(cell, { width });
    expect(ofType(elements, "Image")[0]).toMatchObject({
      style: size,
      props: { uri: "https://a.example/1" },
    });
    expect(labels(elements)).toEqual(["My Cousin the Duke", "A title nobody wanted"]);
  });
});

it("gives the texts beside a picture all the width that is left", () => {
  // The text column is recognised by its centred content, as it has no name to search for.
  const textWidth = (assets: ConfigurationValues) =>
    draw(2, { width: 1000, assets }).find(({ style }) => style?.justifyContent === "center")?.style
      ?.width;
  // The default picture takes 390 with its surroundings, and the default badge takes 90. A picture
  // of 452 is 100 wider than the default 352, so the text shrinks from 610 to 510.
  expect(textWidth({})).toBe(610);
  expect(textWidth({ cell_badge_switch: true })).toBe(520);
  expect(textWidth({ image_switch: false })).toBe(1000);
  expect(textWidth({ image_width: "452" })).toBe(510);
});

// An "ios" host that is a television reads the tvos key, and "samsung_tv" reads the samsung key.
it.each([
  ["android", 31],
  ["samsung_tv", 32],
  ["ios", 33],
])("takes the text size that is meant for %s", (os, fontSize) => {
  installHost(createMemoryHost({ os, isTV: true }));
  const styles = {
    text_label_1_android_font_size: 31,
    text_label_1_samsung_font_size: 32,
    text_label_1_tvos_font_size: 33,
  };
  expect(ofType(draw(1, { styles }), "Text")[0]?.style?.fontSize).toBe(fontSize);
});

it("takes the common text size, which may be stored as a text, where the platform has none", () => {
  // The empty platform size counts as not set, so the common size is used, turned from "30" into
  // the number 30.
  const styles = { text_label_1_android_font_size: "", text_label_1_font_size: "30" };
  expect(ofType(draw(1, { styles }), "Text")[0]?.style?.fontSize).toBe(30);
});

it("keeps its focus ring where the ring's size and colour are stored empty", () => {
  // An empty text and null both have to lead back to the manifest's defaults, a ring of 4 in near
  // white, and not to a ring without width or colour.
  const assets = { image_border_size: "", image_focused_border_color: null };
  const rings = draw(1, { assets, state: "focused" }).map(({ style }) => style);
  expect(rings).toContainEqual(
    expect.objectContaining({ borderWidth: 4, borderColor: "rgba(239, 239, 239, 1)" }),
  );
});

// A value that starts with "extensions." names a field of the entry. If that field is empty, the
// label returns to its default colour and does not keep the unresolved name.
it.each([
  ["the colour that its entry brings", { "brand-color": "#123456" }, "#123456"],
  ["its own colour where the entry brings none", { "brand-color": "" }, "rgba(239, 239, 239, 1)"],
])("takes %s", (_, extensions, colour) => {
  const styles = { text_label_1_font_color: "extensions.brand-color" };
  const [label] = ofType(draw(1, { styles, entry: { extensions } }), "Text");
  expect(label?.style?.color).toBe(colour);
});

it("gives its button and its progress bar the colours that its entry brings", () => {
  const colour = "extensions.brand-color";
  const styles = {
    tv_buttons_container_buttons_enabled: true,
    tv_buttons_button_1_button_enabled: true,
    tv_buttons_button_1_focused_background_color: colour,
  };
  // Only the colour of the whole bar refers to the entry, and it has to turn up as the background
  // of the bar's container.
  const assets = { progress_bar_switch: true, progress_bar_total_bar_color: colour };
  const elements = draw(1, {
    styles,
    assets,
    entry: { extensions: { "brand-color": "#123456" } },
  });
  const own = { backgroundColor: "#123456" };
  expect(ofType(elements, "FocusableView")[0]?.props.focusedStyles).toMatchObject(own);
  expect(ofType(elements, "ProgressBar")[0]?.props.containerStyles).toMatchObject(own);
});

// The text "false" is truthy in JavaScript, so a stored switch must be converted before it is
// tested. Otherwise the second case would draw both buttons.
it.each([
  ["true", 1],
  ["false", 0],
])("takes switches that the manifest does not offer, stored as %s", (value, count) => {
  const elements = draw(1, {
    styles: {
      tv_buttons_container_buttons_enabled: true,
      tv_buttons_button_3_button_enabled: value,
    },
    assets: { action_switch: value },
  });
  expect(ofType(elements, "FocusableView")).toHaveLength(count);
  expect(ofType(elements, "Button")).toHaveLength(count);
});

it("reads cell styles that were stored under earlier names", () => {
  // Switching the second label off by its older key leaves only the title, which shows that the
  // key was translated.
  const elements = draw(1, {
    styles: { text_label_2_enable: false },
    assets: { static_badge: "https://a.example/badge" },
  });
  expect(labels(elements)).toEqual(["My Cousin the Duke"]);
  expect(addresses(elements)).toContain("https://a.example/badge");
});

describe("badges", () => {
  // A custom badge takes two settings: content_type_custom_badge_2 says for which entry type it is
  // meant, and custom_badge_2 holds what is shown. The static badge serves types that have no
  // badge of their own, such as "link".
  const assets = {
    content_badge_static_badge: "any",
    content_badge_video_badge: "video",
    content_badge_content_type_custom_badge_2: "trailer",
    content_badge_custom_badge_2: "trailer",
    content_badge_static_badge_focused: "any, focused",
  };
  // In the last case the video badge has no focused variant, so the focused static badge is shown
  // and not the unfocused video one.
  it.each([
    ["video", "default", "video"],
    ["trailer", "default", "trailer"],
    ["link", "selected", "any"],
    ["video", "focused", "any, focused"],
  ] as const)("show what an entry of type %s is, %s", (value, state, badge) => {
    const elements = draw(3, { assets, state, entry: { type: { value } } });
    // The picture of the entry comes first, so the content badge is the second address.
    expect(addresses(elements)[1]).toBe(badge);
  });

  // The flag may be a boolean or a text. An entry that does not say whether it is free gets
  // neither of the two badges.
  it.each([
    [false, "locked"],
    ["true", "unlocked"],
    [undefined, null],
  ])("tell that an entry is free (%s): %s", (free, badge) => {
    const elements = draw(1, {
      assets: { lock_badge_switch: true, locked_badge: "locked", unlocked_badge: "unlocked" },
      entry: { extensions: { free } },
    });
    expect(addresses(elements).at(-1)).toBe(badge);
  });

  it("stand in the middle, whatever side the language starts from", () => {
    const badge = (isRTL: boolean) =>
      draw(1, { isRTL }).find(({ style }) => style?.top === "50%")?.style;
    // left: "50%" puts the badge's edge in the middle, and the shift of 30 then centres it. In a
    // right-to-left layout that edge is the opposite one, so the horizontal shift changes its sign
    // while the vertical one stays.
    const middle = (translateX: number) => ({
      left: "50%",
      transform: [{ translateX }, { translateY: -30 }],
    });
    expect(badge(false)).toMatchObject(middle(-30));
    expect(badge(true)).toMatchObject(middle(30));
  });
});

it("shows the running time, and the progress only where it is asked for", () => {
  // The label is switched off while the bar is asked to stand below it. The bar must still be
  // drawn, and exactly once, although the title is gone.
  const styles = { runtime_label_enable: true, text_label_1_switch: false };
  const position = "below_text_label_1";
  const elements = draw(1, {
    styles,
    assets: { progress_bar_switch: true, progress_bar_position: position },
  });
  expect(labels(elements)).toEqual(["01:02:05", "A title nobody wanted"]);
  const bars = ofType(elements, "ProgressBar");
  expect(bars).toHaveLength(1);
  expect(bars[0]?.props).toMatchObject({ item: ENTRY, containerStyles: { marginTop: 0 } });
});

it("has colours of its own for an entry that is both focused and selected", () => {
  const styles = {
    cell_focused_background_color: "#FF0",
    cell_selected_background_color: "#550",
    cell_focused_selected_background_color: "#FF5",
  };
  // The third element is the row, which carries the background. The indicator view and the
  // bordered view around it come first.
  const background = (state: CellState) => draw(2, { styles, state })[2]?.style?.backgroundColor;
  expect((["focused", "selected", "focused_selected"] as const).map(background)).toEqual([
    "#FF0",
    "#550",
    "#FF5",
  ]);
});

describe("the row of buttons", () => {
  // Switches the row on without naming a button, whereas second also enables button 2.
  const on = { tv_buttons_container_buttons_enabled: true };
  const second = { ...on, tv_buttons_button_2_button_enabled: true };

  /** The order of the cell's texts and its row of buttons. */
  const order = (cell: 1 | 3, styles: ConfigurationValues) =>
    draw(cell, { styles })
      .filter(
        ({ type, props }) =>
          type === "FocusableContainerView" || (type === "Text" && typeof props.label === "string"),
      )
      .map(({ type, props }) => (type === "Text" ? props.label : "buttons"));

  // In the cases with text_label_3 and center_text_label_2 the row is tied to a label that is not
  // shown by default. It then ends up after the last visible text and does not vanish.
  it.each([
    [1, "on_top", ["buttons", "My Cousin the Duke", "A title nobody wanted"]],
    [1, "text_label_1", ["My Cousin the Duke", "buttons", "A title nobody wanted"]],
    [1, "text_label_3", ["My Cousin the Duke", "A title nobody wanted", "buttons"]],
    [3, "on_top", ["buttons", "My Cousin the Duke", "A title nobody wanted"]],
    [3, "bottom_text_label_1", ["My Cousin the Duke", "buttons", "A title nobody wanted"]],
    [3, "center_text_label_2", ["My Cousin the Duke", "A title nobody wanted", "buttons"]],
  ] as const)("of cell %s stands at %s", (cell, tv_buttons_container_position, expected) => {
    expect(order(cell, { ...second, tv_buttons_container_position })).toEqual(expected);
  });

  it("needs a button that is switched on", () => {
    expect(ofType(draw(1, { styles: on }), "FocusableContainerView")).toEqual([]);
    // Cell 3 has one button on by default, so switching on the row is enough there. Cell 1 has
    // none and draws no row at all.
    expect(ofType(draw(3, { styles: on }), "FocusableView")).toHaveLength(1);
  });

  it("lets a button with the first one's styles run its own action", () => {
    // The colour is set for button 1 only, yet button 2 has to show it while keeping its own
    // suffix and action.
    const [button] = ofType(
      draw(1, { styles: { ...second, tv_buttons_button_1_focused_background_color: "#111" } }),
      "FocusableView",
    );
    expect(button?.props).toMatchObject({
      suffixId: "tv_buttons_button_2",
      pluginIdentifier: "local_storage_favourites_action",
      focusedStyles: { backgroundColor: "#111" },
    });
  });
});
