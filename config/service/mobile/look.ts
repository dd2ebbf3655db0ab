import { NIGHT } from "../colors";
import type { Look } from "../look";
import { screenId } from "../sections";
import { phoneCellStyles, tabletCellStyles } from "./cellStyles";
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

const TABLET_TABS = { title_ios_font_size: 13, title_android_font_size: 13 };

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

const navigationsOf = (device: "mobile" | "tablet") =>
  Object.values(navigations).map((navigation) =>
    device === "tablet" && navigation === navigations.tabBar
      ? { ...navigation, styles: { ...navigation.styles, ...TABLET_TABS } }
      : navigation,
  );

const lookOf = (device: "mobile" | "tablet", form: Form): Look => ({
  device,
  screens: screensIn(form),
  navigations: navigationsOf(device),
  cellStyles: device === "tablet" ? tabletCellStyles : phoneCellStyles,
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
    // A pressed heading opens its whole feed.
    feed: { screen_id: screenId("collection") },
  },
});

/** Sizes are in points. */
export const mobileLook = lookOf("mobile", {
  poster: 112,
  card: 216,
  columns: 3,
  cardColumns: 2,
  rowColumns: 1,
  isWide: false,
  edge: EDGE.phone,
});

export const tabletLook = lookOf("tablet", {
  poster: 160,
  card: 280,
  columns: 5,
  cardColumns: 3,
  rowColumns: 2,
  isWide: true,
  edge: EDGE.tablet,
});

export const lookFor = (isTablet: boolean): Look => (isTablet ? tabletLook : mobileLook);
