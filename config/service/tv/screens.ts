import type { LayoutFileScreen } from "../../formats";
import { DUSK, faded, NIGHT, SOFT_WHITE, SUN, WHITE } from "../colors";
import type { FeedAddress } from "../feeds";
import icons from "../icons.json";
import { screenMaker } from "../records";
import { screenId } from "../sections";
import {
  ASKED_ANEW,
  FAVOURITES_TEXTS,
  FILM_HOOKS,
  preloads,
  SEARCH_TEXTS,
  signIn,
  signOutStyles,
  userAccount,
} from "../sharedScreens";
import { grid, hero, list, message, railGroup, screenPicker } from "./components";
import { menu } from "./menu";

const screen = screenMaker([menu]);

const SERIES_COLLECTIONS = [
  ["series-new", "New series"],
  ["series-crime", "Crime and mystery"],
  ["series-drama", "Drama series"],
  ["series-comedy", "Comedy series"],
  ["series-science-fiction", "Science fiction series"],
  ["series-family", "Series for the whole family"],
  ["series-documentary", "Documentary series"],
  ["series-short", "Short and sweet"],
] as const;

const entertainment = (origin: string, feed: FeedAddress) =>
  screen(
    "entertainment",
    "Series",
    SERIES_COLLECTIONS.map(([collection, feedTitle]) =>
      railGroup(
        `series/${collection}`,
        feed(`collections/${collection}`, {
          feedTitle,
          range: "1-13",
          withShowAll: "true",
          showAllImage: `${origin}/pictures/show-all.webp`,
          showAllImageRatio: "16:9",
        }),
      ),
    ),
    {
      styles: {
        screen_margin_top: "0",
        screen_margin_bottom: "0",
        screen_padding_top: "0",
        screen_padding_bottom: "0",
        screen_padding_left: "0",
        screen_padding_right: "0",
      },
    },
  );

/** The parameters for a row of thirteen titles and a last cell that opens all of them. */
const SHORT = { range: "1-13", withShowAll: "true" };

const home = (feed: FeedAddress) =>
  screen(
    "home",
    "Home",
    [
      hero("home/hero", feed("featured/home"), { styles: { component_margin_bottom: "44" } }),
      railGroup("home/begun", feed("begun"), { groupRules: ASKED_ANEW }),
      railGroup("home/trending", feed("collections/trending", SHORT)),
      railGroup("home/originals", feed("collections/originals", SHORT), {
        cell: "poster",
        cellWidth: 268,
        header: "badgeHeader",
      }),
      railGroup("home/new", feed("collections/new", SHORT)),
      railGroup("home/thrillers", feed("collections/thrillers", SHORT)),
      railGroup("home/worlds", feed("collections/worlds", SHORT), {
        cell: "poster",
        cellWidth: 268,
      }),
      railGroup("home/family", feed("collections/family", SHORT)),
      railGroup("home/true-stories", feed("collections/true-stories", SHORT)),
      railGroup("home/light", feed("collections/light", SHORT)),
      railGroup("home/episodes", feed("episodes"), {
        cell: "episode",
        rules: { item_limit: "" },
      }),
    ],
    { home: true, home_offline: true },
  );

const films = (feed: FeedAddress) =>
  screen("films", "Films", [
    hero("films/hero", feed("featured/films"), { styles: { component_margin_bottom: "44" } }),
    railGroup("films/awarded", feed("collections/awarded", SHORT), {
      cell: "poster",
      cellWidth: 268,
    }),
    railGroup("films/adventures", feed("collections/adventures", SHORT)),
    railGroup("films/love", feed("collections/love", SHORT)),
    railGroup("films/classics", feed("collections/classics", SHORT), {
      cell: "poster",
      cellWidth: 268,
    }),
    railGroup("films/short", feed("collections/short-films", SHORT)),
  ]);

const live = (feed: FeedAddress) =>
  screen("live", "Live", [
    hero("live/hero", feed("featured/channels"), { styles: { component_margin_bottom: "44" } }),
    railGroup("live/channels", feed("channels")),
    railGroup("live/late", feed("collections/late-night", SHORT)),
  ]);

const PICKER = {
  screen_picker_type: "vertical",
  screen_picker_vertical_x_position: 99,
  android_tv_font_size: 26,
  tvos_font_size: 26,
  samsung_tv_font_size: 26,
  lg_tv_font_size: 26,
  text_transform: "default",
  vertical_item_corner_radius: 34,
  focused_vertical_font_color: NIGHT,
  selected_focused_vertical_font_color: NIGHT,
  focused_vertical_item_background_color: SUN,
  selected_focused_vertical_item_background_color: SUN,
};

const lists = (feed: FeedAddress) => [
  screen("genres", "Genres", [
    screenPicker("genres/picker", feed("genres"), screenId("genre"), { styles: PICKER }),
  ]),
  screen("genre", "A genre", [
    grid("genre/grid", feed("genres/{{id}}"), {
      styles: { component_columns: "3", component_padding_left: "50" },
    }),
  ]),
  screen("week", "This week", [
    list("week/list", feed("charts/week"), { styles: { component_gutter_vertical: "24" } }),
  ]),
  screen("titles", "All titles", [grid("titles/grid", feed("collections/all"))]),
  screen("collection", "A collection", [
    grid("collection/grid", feed("collections/{{collection}}")),
  ]),
];

const details = (feed: FeedAddress) =>
  screen("details", "A series", [
    hero("details/hero", feed("titles/{{id}}"), { styles: { component_margin_bottom: "44" } }),
    ...([1, 2, 3] as const).map((season) =>
      railGroup(`details/season-${season}`, feed(`titles/{{id}}/seasons/${season}`), {
        cell: "episode",
        rules: { item_limit: "" },
      }),
    ),
    railGroup("details/related", feed("titles/{{id}}/related"), { cell: "poster", cellWidth: 268 }),
  ]);

/** The colour of the sun marks the focused control, and stays visible on bright pictures. */
const TV_CONTROLS = {
  overlay_color: "rgba(0, 12, 27, 0.4)",
  progress_bar_background_color: SUN,
  button_focused_border_color: SUN,
  button_focused_background_color: SUN,
  close_background_color: DUSK,
  close_focus_border_color: SUN,
  menu_background_color: NIGHT,
  menu_top_gradient_start_color: NIGHT,
  menu_top_gradient_end_color: faded(NIGHT, 0),
  menu_bottom_gradient_start_color: NIGHT,
  menu_bottom_gradient_end_color: faded(NIGHT, 0),
  menu_item_border_selected_color: SUN,
  menu_item_default_font_color: SOFT_WHITE,
  android_tv_player_time_font_size: 26,
  samsung_tv_player_time_font_size: 26,
  lg_tv_player_time_font_size: 26,
};

const player = screen("player", "Player", [], {
  type: "KiteframePlayerPlugin",
  general: { screen_orientation: "landscapeSensor" },
  hooks: FILM_HOOKS,
  navigations: [],
  styles: TV_CONTROLS,
});

/** Results and suggestions stand below the bar. */
const BELOW_BAR = "336";

const SEARCH_BAR = {
  screen_margin_top: BELOW_BAR,
  search_bar_width: 1722,
  search_bar_x_position: 99,
  search_bar_y_position: 210,
  search_bar_padding_top: 16,
  search_bar_padding_bottom: 16,
  search_bar_background_border_radius: 41,
  search_bar_background_placeholder_color: "rgba(255, 255, 255, 0.1)",
  search_bar_background_color: "rgba(255, 255, 255, 0.1)",
  search_bar_background_focus_color: SUN,
  search_label_placeholder_font_color: "rgba(255, 255, 255, 0.72)",
  search_label_focused_font_color: NIGHT,
  navbar_android_background_color: NIGHT,
  status_android_background_color: NIGHT,
  back_android_icon_asset: icons.back,
  clear_android_icon_asset: icons.clear,
};

const FOUND = { rules: { item_limit: "" }, styles: { component_anchor_point_y: BELOW_BAR } };

const search = (feed: FeedAddress) => [
  screen("suggestions", "Before a search", [
    railGroup("suggestions/trending", feed("collections/trending"), FOUND),
    railGroup("suggestions/new", feed("collections/new"), FOUND),
  ]),
  screen(
    "search",
    "Search",
    [
      railGroup("search/films", feed("search/films?q={{query}}"), FOUND),
      railGroup("search/series", feed("search/series?q={{query}}"), FOUND),
      railGroup("search/episodes", feed("search/episodes?q={{query}}"), {
        ...FOUND,
        cell: "episode",
      }),
      message("search/nothing", feed("search/nothing?q={{query}}")),
    ],
    {
      type: "kf_search_screen",
      general: { fallback: screenId("suggestions"), autofocus_enabled: true },
      localizations: SEARCH_TEXTS,
      styles: SEARCH_BAR,
    },
  ),
];

const kept = { ...grid("favourites/grid", "", { cell: "kept" }), data: {} };

const favourites = screen("favourites", "My list", [kept], {
  type: "favorites",
  localizations: FAVOURITES_TEXTS,
  styles: { empty_text_font_color: WHITE, empty_text_android_font_size: 32 },
});

const SIGN_IN_SIZES = {
  action_button_width: 420,
  action_button_height: 72,
  action_button_font_size: 26,
  text_font_size: 30,
  text_code_font_size: 84,
  ...signOutStyles(50, 30, 200),
};

export function screens(origin: string, feed: FeedAddress): LayoutFileScreen[] {
  const service = { origin, feed, screen };
  return [
    entertainment(origin, feed),
    home(feed),
    films(feed),
    live(feed),
    ...lists(feed),
    details(feed),
    player,
    ...preloads(service),
    ...search(feed),
    favourites,
    signIn(service, SIGN_IN_SIZES, {
      navigations: [],
      general: { present_full_screen: true, hide_app_nav_bar: true },
    }),
    userAccount(service, "tv"),
  ];
}
