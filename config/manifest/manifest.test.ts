/*
 * Checks the path from a manifest's field definitions to the values that a plugin reads. The first
 * half turns labels, templates and defaults into fields and compares their keys, order, options
 * and conditions. The second half feeds stored values through such fields and checks conversion,
 * fallback to initial values, renamed keys and reuse of results. Field keys are what joins the
 * halves: a stored value is found by the key that its field was given.
 */
import { describe, expect, it } from "vitest";
import { populateConfigurationValues, populateStyles } from "../values/populate";
import {
  applyTransform,
  isEmptyOrNil,
  textTransform,
  transformColorCode,
} from "../values/transforms";
import { remapUpdatedKeys, remapUpdatedStyles } from "../values/updatedKeys";
import { tvActionButton, tvActionButtonsContainer } from "./actionButtonFields";
import { tvBadges, tvProgressBar } from "./cellFields";
import { mobileCellLabel, tvCellLabel } from "./cellLabelFields";
import {
  fieldsGroup,
  generateFieldsFromDefaults,
  generateFieldsFromDefaultsWithoutPrefixedLabel,
  getConditionalField,
  remapConditionalFieldsForPluginGallery,
} from "./fields";
import { flattenFields } from "./fieldTypes";
import { capitalize, toCamelCase, toSnakeCase } from "./naming";
import { buttonKey, fontKey } from "./textFields";
import { absolutePositionElement, fontKeyTV, tvMenuLabel } from "./tvTextFields";

/**
 * Flattening first lets a test compare keys in their order, however the fields are nested in
 * groups.
 */
const keys = (fields: Parameters<typeof flattenFields>[0]) =>
  flattenFields(fields).map(({ key }) => key);

describe("names", () => {
  it.each([
    ["TV Buttons Container", "tv_buttons_container", "tvButtonsContainer", "TV Buttons Container"],
    ["tvOS font family", "tvos_font_family", "tvosFontFamily", "tvOS Font Family"],
    [
      "custom badge 1 focused",
      "custom_badge_1_focused",
      "customBadge1Focused",
      "Custom Badge 1 Focused",
    ],
    ["background_color", "background_color", "backgroundColor", "Background_color"],
  ])("%s", (text, snake, camel, label) => {
    // Camel case is made from the snake case, so "tvOS" becomes "tvos" there, while capitalize
    // keeps it as a brand name. capitalize splits at spaces alone, which is why "background_color"
    // gets one capital and keeps its underscore.
    expect([toSnakeCase(text), toCamelCase(text), capitalize(text)]).toEqual([snake, camel, label]);
  });
});

describe("generated fields", () => {
  const TEMPLATES = [
    { type: "switch", suffix: "enable" },
    { type: "select", suffix: "position", options: ["top", "below"] },
    { type: "number_input", suffix: "width" },
  ];

  it("are those that have a default, in the templates' order", () => {
    // The defaults stand in the opposite order to the templates, and position has none. The null
    // width still yields a field, because only undefined counts as no default.
    const defaults = { width: null, enable: false };
    // The suffix "enable" becomes "switch" in the key but stays "Enable" in the label.
    expect(generateFieldsFromDefaults("progress_bar", defaults, TEMPLATES)).toMatchObject([
      { key: "progress_bar_switch", label: "Enable", initial_value: false },
      { key: "progress_bar_width", initial_value: null },
    ]);
  });

  it("have the first of several options as their default", () => {
    const defaults = { enable: true, position: ["top", "below"] };
    const generate = generateFieldsFromDefaultsWithoutPrefixedLabel;
    // This generator keeps "enable" in the key, so the same template gives "bar_enable" here and
    // would give "bar_switch" with the other one. Without a default for width, two fields remain.
    expect(generate("Bar", defaults, TEMPLATES)).toMatchObject([
      { key: "bar_enable" },
      { key: "bar_position", initial_value: "top" },
    ]);
  });

  it("depend on their switch, also where the gallery shows them", () => {
    // A default of false still makes the toggle; only an undefined one would leave out both the
    // toggle and its condition.
    const { fields, conditionalField } = getConditionalField(
      "Search",
      { enable: false },
      "styles/",
    );
    expect(fields).toMatchObject([{ key: "search_toggle", initial_value: false }]);
    const field = { key: "search_size", type: "number_input", ...conditionalField };
    // The condition starts as "styles/search_toggle". Remapping goes into the group, strips
    // "styles/" and puts "custom_configuration_fields/" in front.
    const [group] = remapConditionalFieldsForPluginGallery(fieldsGroup("Search", "", [field]));
    expect(flattenFields(group ? [group] : [])).toMatchObject([
      { conditional_fields: [{ key: "custom_configuration_fields/search_toggle" }] },
    ]);
  });
});

describe("families of fields", () => {
  it("names texts and buttons as their readers do", () => {
    expect(keys(fontKey("Title", { textAlignement: "left" }))).toContain("title_text_alignement");
    expect(keys(fontKeyTV("Search Label", { dataKey: "title", lgFontSize: 1 }))).toEqual([
      "search_label_data_key",
      "search_label_custom_data_key",
      "search_label_lg_font_size",
    ]);
    // The text's fields are prefixed "button_label_" and come first; the button's own are prefixed
    // "button_" and come last, hence the slice from the end.
    const button = keys(buttonKey("button", { fontColor: "red", marginTop: 1, borderWidth: 2 }));
    expect(button[0]).toBe("button_label_font_color");
    expect(button.slice(-2)).toEqual(["button_margin_top", "button_border_width"]);
    expect(keys([tvMenuLabel("Menu items label", "", { androidTvFontSize: 20 })])).toEqual([
      "menu_items_label_android_tv_font_size",
    ]);
  });

  // The get trap answers each property read with a list, so no template finds its default
  // undefined and none is left out.
  const EVERYTHING = new Proxy({ position: ["on_top"] }, { get: () => ["on_top"] });
  const group = { label: "Any", description: "", defaults: EVERYTHING };

  it.each([
    ["a placed element", 9, absolutePositionElement("Any", "", EVERYTHING)],
    ["a menu's label", 47, tvMenuLabel("Any", "", EVERYTHING)],
    ["a phone cell's label", 31, mobileCellLabel("Any", "", EVERYTHING)],
    ["a button", 22, tvActionButton(group)],
    ["the place of buttons", 9, tvActionButtonsContainer(group)],
  ])("offers for %s all %i fields, each once", (_, count, fields) => {
    // A Set counts distinct keys, so the number drops when a template is lost or when two fields
    // come to share a key.
    expect(new Set(keys([fields])).size).toBe(count);
  });

  it("always lets a cell's label take a key of its own", () => {
    // Only enable has a default, yet the label also gets its custom data key: that field does not
    // depend on the defaults.
    const label = tvCellLabel({
      label: "Text label 1",
      description: "",
      defaults: { enable: true },
    });
    expect(keys([label])).toEqual(["text_label_1_switch", "text_label_1_custom_data_key"]);
  });

  it("has all badges, and offers a progress bar the places that a cell has", () => {
    expect(flattenFields([tvBadges()])).toHaveLength(31);
    // One text label adds two places, above and below it, to the default one, which makes three
    // options. Their values are the snake case of the wording, and so is the initial value.
    const bar = tvProgressBar({
      position: { default: "On top of image", textLabels: ["text label 1"] },
    });
    expect(flattenFields([bar])).toMatchObject([
      {
        initial_value: "on_top_of_image",
        options: [
          { value: "on_top_of_image" },
          { value: "above_text_label_1" },
          { value: "below_text_label_1" },
        ],
      },
    ]);
  });

  it("chains the conditions of a further button", () => {
    const button = (isFirstButton: boolean) =>
      flattenFields([
        tvActionButton({
          label: "TV Buttons Button 2",
          description: "",
          isFirstButton,
          defaults: {
            buttonEnabled: false,
            assignAction: "play",
            assetEnabled: true,
            assetWidth: 40,
          },
        }),
      ]);
    // A field without a list of conditions counts as 0, so the numbers line up with the order of
    // the fields.
    const conditions = (isFirst: boolean) =>
      button(isFirst).map(({ conditional_fields: list }) =>
        Array.isArray(list) ? list.length : 0,
      );
    expect(conditions(true)).toEqual([1, 1, 1, 1]);
    // For a later button the last two fields need a second condition, and their rules must then be
    // "all_conditions"; the first two keep one.
    expect(conditions(false)).toEqual([1, 1, 2, 2]);
    expect(button(false).map(({ rules }) => rules)).toEqual([
      ...[undefined, undefined, "all_conditions", "all_conditions"],
    ]);
  });
});

describe("configured values", () => {
  // One field stands in a group, one outside, and limit has no initial value, so it must stay
  // absent from a result until it is configured.
  const FIELDS = [
    fieldsGroup("Cells", "", [{ key: "width", type: "number_input", initial_value: 400 }]),
    { key: "selectable", type: "switch", initial_value: true },
    { key: "limit", type: "number_input" },
  ];

  it("are read as their fields mean them, over the initial values", () => {
    const values = { width: "320", selectable: "false", other: 1 };
    // The texts "320" and "false" are read by their fields' types, while other, which no field
    // names, passes through unchanged.
    expect(populateConfigurationValues(FIELDS, values)).toEqual({
      width: 320,
      selectable: false,
      other: 1,
    });
    // Given the fields alone, the function returns a reader that takes the values later.
    expect(populateConfigurationValues(FIELDS)({})).toEqual({ width: 400, selectable: true });
    // With the third argument true, initial values are not filled in, so nothing configured gives
    // an empty result.
    expect(populateConfigurationValues(FIELDS, {}, true)).toEqual({});
    // A text in place of a record counts as nothing configured, and the initial values apply.
    expect(populateConfigurationValues(FIELDS, "not parsed")).toMatchObject({ width: 400 });
  });

  it("can also be read by their current keys", () => {
    // updated_keys leads from the former key to the current one, so size is now width.
    const section = { updated_keys: { size: "width", tint: "color", gap: "margin" } };
    const styles = { size: 0, width: "", tint: "red", color: "blue", gap: null };
    const configuration = { styles, data: { kept: true } };
    // An empty width counts as unset and takes the 0 from size, whereas the blue that is already
    // set wins over tint. The former keys stay in the result, the null gap gives margin no value,
    // and assets appears although it was not configured.
    expect(remapUpdatedKeys({ styles: section }, configuration)).toEqual({
      data: { kept: true },
      styles: { ...styles, width: 0, color: "blue" },
      assets: {},
    });
    // Here the former key wins instead: red replaces blue. The 0 under size does not replace the
    // empty width.
    expect(remapUpdatedStyles(section, styles)).toMatchObject({ width: "", color: "red" });
    // The caller's own record must stay as it was.
    expect(styles.color).toBe("blue");
  });

  it("are worked out once for the same values", () => {
    const values = { width: "320" };
    const filled = populateConfigurationValues(FIELDS, values);
    // toBe compares identity: both ways of calling must hand out the same object for the same
    // fields and values. A caller that changed it would change it for the others too.
    expect(populateConfigurationValues(FIELDS)(values)).toBe(filled);
    // The same values without defaults need a result of their own; handing out the earlier one
    // would bring selectable back.
    expect(populateConfigurationValues(FIELDS, values, true)).toEqual({ width: 320 });
  });

  it("are converted by type", () => {
    expect(applyTransform("checkbox")("1")).toBe(true);
    expect(applyTransform("number_input")("")).toBeNull();
    // The leading pair 80 moves to the end for "color_picker", while "color_picker_rgba" keeps the
    // digits in their order.
    expect(applyTransform("color_picker")("#80FF0000")).toBe("#FF000080");
    expect(applyTransform("color_picker_rgba")("#80FF0000")).toBe("#80FF0000");
  });

  it.each(["rgba(1,2,3,0.5)", "#1F263A", "transparent"])(
    "leave the colour %s as it is",
    (color) => {
      expect(transformColorCode(color)).toBe(color);
    },
  );

  it("know a switch that is stored as a number", () => {
    // The initial values are true, so a false in the result can come only from the stored 0 or
    // "0".
    const fields = ["a", "b", "c"].map((key) => ({ key, type: "switch", initial_value: true }));
    const values = { a: 0, b: "0", c: "1" };
    expect(populateConfigurationValues(fields, values)).toEqual({ a: false, b: false, c: true });
  });

  // Each row gives type, key, initial value, the values that mean nothing, and a stored value with
  // its reading. The key matters as well as the type: width refuses -5 but takes 0, font_size
  // refuses 0, and margin_top takes -5.
  it.each([
    ["number_input", "width", 400, ["", null, "wide", {}, [null], true, -5], ["0", 0]],
    ["number_input", "font_size", 24, [0, "-1"], [" 30 ", 30]],
    ["number_input", "margin_top", 8, ["top"], ["-5", -5]],
    ["color_picker_rgba", "color", "#FFF", [null, 7, {}, "banana", "#12345"], ["red", "red"]],
    ["select", "data_key", "title", [null, {}, [null], 7], ["summary", "summary"]],
  ])(
    "count as not set where a %s for a %s cannot mean them",
    (type, key, initial, odd, [stored, meant]) => {
      const fields = [{ key, type, initial_value: initial }];
      for (const value of odd) {
        // The two readers differ on a value without meaning: the configuration reports null, while
        // styles fall back to the initial value.
        expect(populateConfigurationValues(fields, { [key]: value })).toEqual({ [key]: null });
        expect(populateStyles(fields, { [key]: value })).toEqual({ [key]: initial });
      }
      expect(populateStyles(fields, { [key]: "" })).toEqual({ [key]: initial });
      expect(populateStyles(fields, { [key]: stored })).toEqual({ [key]: meant });
    },
  );

  // The double space must survive capitalizing, and an unknown transform leaves the text alone.
  it.each([
    ["capitalize", "a  lost city", "A  Lost City"],
    ["uppercase", "a lost city", "A LOST CITY"],
    ["", "a lost city", "a lost city"],
    ["title case", "a lost city", "a lost city"],
  ])("texts are transformed: %s", (transform, text, expected) => {
    expect(textTransform(transform, text)).toBe(expected);
  });

  it("are empty in many ways", () => {
    expect([null, undefined, "", [], {}, Number.NaN].every(isEmptyOrNil)).toBe(true);
    // Zero, false, a single space and a list holding 0 are real values and must not be taken for
    // missing ones.
    expect([0, false, " ", [0]].some(isEmptyOrNil)).toBe(false);
  });
});
