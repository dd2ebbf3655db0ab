import { NIGHT } from "../colors";
import type { Look } from "../look";
import { screenId } from "../sections";
import { cellStyles } from "./cellStyles";
import type { Form } from "./components";
import * as navigations from "./navigations";
import { offlineExperience } from "./offline";
import { screensIn } from "./screens";

const EDGE = { phone: 16, tablet: 32 };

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

const lookOf = (device: "mobile" | "tablet", form: Form): Look => ({
  device,
  screens: screensIn(form),
  navigations: Object.values(navigations),
  cellStyles,
  theme: {
    status_theme: "light-content",
    ...spacing("", { edge: EDGE.phone, between: 10, rows: 16, below: 24 }),
    tablet_theme: true,
    ...spacing("tablet_", { edge: EDGE.tablet, between: 16, rows: 24, below: 32 }),
  },
  plugins: [offlineExperience],
  contentTypes: {
    link: { screen_id: screenId("page") },
    season: { screen_id: screenId("season") },
    related: { screen_id: screenId("related") },
    // A heading is pressed as its whole feed.
    feed: { screen_id: screenId("collection") },
  },
});

/** Sizes are points. */
export const mobileLook = lookOf("mobile", {
  poster: 112,
  card: 216,
  columns: 3,
  rowColumns: 1,
  isWide: false,
  edge: EDGE.phone,
});

export const tabletLook = lookOf("tablet", {
  poster: 148,
  card: 280,
  columns: 5,
  rowColumns: 2,
  isWide: true,
  edge: EDGE.tablet,
});

export const lookFor = (isTablet: boolean): Look => (isTablet ? tabletLook : mobileLook);
