/*
 * Checks that overrides reach fields inside and outside groups, and stay within the section that
 * they are given for.
 */
import { expect, test } from "vitest";
import { fieldsGroup } from "./fields";
import { modifyDefaultConfigValues } from "./overrides";

const text = (key: string, initial_value = "own") => ({ key, type: "text_input", initial_value });

test("fields get other values wherever they stand, and the rest of the manifest keeps its own", () => {
  // The key b stands in three sections, but general gets no override, so its b must keep "own".
  const manifest = {
    styles: { fields: [text("a"), fieldsGroup("Group", "", [text("b"), text("c")])] },
    general: { fields: [text("b")] },
    custom_configuration_fields: [text("b")],
  };
  const other = { b: { initial_value: "other" } };
  const changed = modifyDefaultConfigValues(manifest, {
    styles: other,
    custom_configuration_fields: other,
  });
  // custom_configuration_fields stays a bare list, while styles keeps its fields wrapper.
  expect(changed).toEqual({
    styles: { fields: [text("a"), fieldsGroup("Group", "", [text("b", "other"), text("c")])] },
    general: manifest.general,
    custom_configuration_fields: [text("b", "other")],
  });
});
