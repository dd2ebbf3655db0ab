import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, it } from "vitest";
import { getManifest } from "./manifest";
import { cellsAtFirst } from "./railRules";
import { horizontalStyles } from "./styles";

const stylesOf = (configured: object, theme: Record<string, unknown> = {}) => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const values = populateConfigurationValues(getManifest().styles.fields, configured);
  return horizontalStyles(values, theme);
};

it("takes spaces that a rail does not set from the theme, and reads numbers from texts", () => {
  const theme = { component_padding_left: 24, component_margin_top: 12 };
  const styles = stylesOf(
    { component_padding_left: null, component_margin_top: "0", horizontal_list_cell_width: "" },
    theme,
  );
  expect(styles.list).toMatchObject({ paddingLeft: 24, paddingRight: 0 });
  expect(styles.component.marginTop).toBe(0);
  expect(styles.cellWidth).toBe(400);
});

it.each([
  { width: 400, cells: 5 },
  { width: 1920, cells: 2 },
  { width: 0, cells: 5 },
  { width: "wide", cells: 5 },
])("draws $cells cells at first when they are $width wide", ({ width, cells }) => {
  expect(cellsAtFirst(stylesOf({ horizontal_list_cell_width: width }))).toBe(cells);
});
