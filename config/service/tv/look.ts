import type { Look } from "../look";
import { cellStyles } from "./cellStyles";
import { menu } from "./menu";
import { screens } from "./screens";

/** Sizes are pixels of a screen that is 1920 wide. */
export const tvLook: Look = {
  device: "tv",
  screens,
  navigations: [menu],
  cellStyles,
  theme: { component_padding_left: 90, component_padding_right: 90, component_margin_bottom: 60 },
};
