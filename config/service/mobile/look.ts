import { NIGHT } from "../colors";
import type { Look } from "../look";
import { screenId } from "../sections";
import { cellStyles } from "./cellStyles";
import * as navigations from "./navigations";
import { screens } from "./screens";

interface Spacing {
  edge: number;
  between: number;
  rows: number;
  below: number;
}

const spacing = (prefix: string, { edge, between, rows, below }: Spacing) =>
  Object.fromEntries(
    Object.entries({
      component_padding_left: edge,
      component_padding_right: edge,
      component_gutter_horizontal: between,
      component_gutter_vertical: rows,
      component_margin_bottom: below,
      screen_padding_top: 0,
      screen_padding_bottom: below,
      app_background_color: NIGHT,
      status_background_color: NIGHT,
    }).map(([key, value]) => [`${prefix}${key}`, value]),
  );

/** Sizes are points. A tablet has more room around its components. */
export const mobileLook: Look = {
  device: "mobile",
  screens,
  navigations: Object.values(navigations),
  cellStyles,
  theme: {
    status_theme: "light-content",
    ...spacing("", { edge: 16, between: 10, rows: 16, below: 28 }),
    tablet_theme: true,
    ...spacing("tablet_", { edge: 32, between: 16, rows: 24, below: 36 }),
  },
  contentTypes: { link: { screen_id: screenId("page") } },
};
