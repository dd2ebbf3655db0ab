import type { LayoutFileScreen } from "../../formats";
import { NIGHT, SOFT_WHITE, SUN, WHITE } from "../colors";
import { type CollectionId, type FeedAddress, WEB_PATH } from "../feeds";
import icons from "../icons.json";
import { screenMaker } from "../records";
import { screenId } from "../sections";
import {
  FAVOURITES_TEXTS,
  FILM_HOOKS,
  preload,
  SEARCH_TEXTS,
  signIn,
  userAccount,
} from "../sharedScreens";
import { grid, header, hero, list, listGroup, railGroup } from "./components";
import { drawer, drawerBar, sectionBar, tabBar, titleBar } from "./navigations";

/** A section of the service. */
const section = screenMaker([sectionBar, tabBar]);
/** A part of the catalogue, with the drawer. */
const shelf = screenMaker([drawerBar, drawer]);
/** What they lead to. */
const page = screenMaker([titleBar, tabBar]);

const REFRESHED = { rules: { pull_to_refresh_enabled: true } };

/** What changes while the viewer is elsewhere. */
const ASKED_ANEW = { clear_cache_on_reload: true };

const POSTERS = { cell: "poster" } as const;

const rails = (name: string, feed: FeedAddress, collections: readonly CollectionId[]) =>
  collections.map((collection, index) =>
    railGroup(
      `mobile/${name}/${collection}`,
      feed(`collections/${collection}`, { range: "1-13", withShowAll: "true" }),
      index % 2 ? {} : POSTERS,
    ),
  );

const sections = (feed: FeedAddress) => [
  section(
    "home",
    "Home",
    [
      hero("mobile/home/hero", feed("featured/home")),
      railGroup("mobile/home/begun", feed("begun"), { groupRules: ASKED_ANEW }),
      ...rails("home", feed, [
        "trending",
        "new",
        "originals",
        "thrillers",
        "worlds",
        "family",
        "true-stories",
        "light",
      ]),
    ],
    { home: true, home_offline: true, ...REFRESHED },
  ),
  section(
    "films",
    "Films",
    [
      hero("mobile/films/hero", feed("featured/films")),
      ...rails("films", feed, ["awarded", "adventures", "love", "classics", "short-films"]),
    ],
    REFRESHED,
  ),
  section(
    "entertainment",
    "Series",
    [
      hero("mobile/series/hero", feed("featured/series")),
      ...rails("series", feed, [
        "series-new",
        "series-crime",
        "series-drama",
        "series-comedy",
        "series-science-fiction",
        "series-family",
        "series-documentary",
        "series-short",
      ]),
    ],
    REFRESHED,
  ),
  section(
    "live",
    "Live",
    [
      hero("mobile/live/hero", feed("featured/channels")),
      listGroup("mobile/live/channels", feed("channels")),
      ...rails("live", feed, ["late-night"]),
    ],
    REFRESHED,
  ),
];

const TABS = {
  target: screenId("genre"),
  display_mode: "dynamic",
  display_mode_tabs_alignment: "left",
  ...Object.fromEntries(
    ["ios", "android"].flatMap((system) =>
      Object.entries({ active: SUN, default: SOFT_WHITE }).flatMap(([state, color]) => [
        [`text_label_${state}_${system}_font_family`, "Ubuntu-Medium"],
        [`text_label_${state}_${system}_font_size`, 15],
        [`text_label_${state}_${system}_line_height`, 20],
        [`text_label_${state}_${system}_letter_spacing`, 0],
        [`text_label_${state}_${system}_font_color`, color],
      ]),
    ),
  ),
  tab_bar_background_color: NIGHT,
  tab_bar_elevation: 0,
  tab_bar_padding_horizontal: 8,
  tab_cell_padding_top: 12,
  tab_cell_padding_bottom: 12,
  tab_cell_padding_left: 12,
  tab_cell_padding_right: 12,
  tab_cell_indicator_height: 3,
  tab_cell_indicator_color: SUN,
};

const catalogue = (feed: FeedAddress) => [
  shelf("genres", "Genres", [], {
    type: "kiteframe-tabs",
    data: { source: feed("genres"), type: "KESTOVA_ATOM_FEED" },
    styles: TABS,
  }),
  page("genre", "A genre", [grid("mobile/genre/grid", feed("genres/{{id}}"), {})]),
  shelf("week", "This week", [list("mobile/week/list", feed("charts/week"), {})]),
  shelf("titles", "All titles", [grid("mobile/titles/grid", feed("collections/all"), {})]),
  page("collection", "A collection", [
    grid("mobile/collection/grid", feed("collections/{{collection}}"), {}),
  ]),
];

const details = (feed: FeedAddress) =>
  page("details", "A series", [
    hero("mobile/details/hero", feed("titles/{{id}}")),
    ...([1, 2, 3] as const).map((season) =>
      listGroup(`mobile/details/season-${season}`, feed(`titles/{{id}}/seasons/${season}`), {
        cell: "episode",
      }),
    ),
    railGroup("mobile/details/related", feed("titles/{{id}}/related"), POSTERS),
  ]);

/** What stands below the film. */
const player = (feed: FeedAddress) =>
  page(
    "player",
    "Player",
    [
      header("mobile/player/title", feed("entries/{{id}}")),
      railGroup("mobile/player/related", feed("titles/{{id}}/related"), POSTERS),
    ],
    {
      type: "KiteframePlayerPlugin",
      general: { screen_orientation: "landscapeSensor" },
      hooks: FILM_HOOKS,
      navigations: [],
      styles: { use_video_modal: true, modal_background_color: NIGHT },
    },
  );

const SEARCH_BAR = {
  navbar_android_background_color: NIGHT,
  status_android_background_color: NIGHT,
  back_android_icon_asset: icons.back,
  clear_android_icon_asset: icons.clear,
  search_text_selection_android_color: SUN,
  search_android_font_family: "Ubuntu-Medium",
};

const search = (feed: FeedAddress) => [
  page("suggestions", "Before a search", rails("suggestions", feed, ["trending", "new"])),
  page(
    "search",
    "Search",
    [
      railGroup("mobile/search/films", feed("search/films?q={{query}}"), POSTERS),
      railGroup("mobile/search/series", feed("search/series?q={{query}}"), POSTERS),
      listGroup("mobile/search/episodes", feed("search/episodes?q={{query}}"), { cell: "episode" }),
    ],
    {
      type: "kf_search_screen",
      general: { fallback: screenId("suggestions"), autofocus_enabled: true },
      localizations: SEARCH_TEXTS,
      styles: SEARCH_BAR,
    },
  ),
];

const favourites = page(
  "favourites",
  "My list",
  [{ ...grid("mobile/favourites/grid", "", {}), data: {} }],
  {
    type: "favorites",
    localizations: FAVOURITES_TEXTS,
    styles: { empty_text_font_color: WHITE, empty_text_android_font_size: 16 },
  },
);

const webPages = (origin: string) => [
  page("page", "A web page", [], { type: "webview_screen_kf", general: {} }),
  page("about", "About Sunvale", [], {
    type: "webview_screen_kf",
    general: { custom_url: `${origin}${WEB_PATH}about`, use_pipes_endpoint: true },
  }),
];

const SIGN_IN_SIZES = {
  action_button_width: 280,
  action_button_height: 48,
  action_button_font_size: 17,
  text_font_size: 16,
  text_code_font_size: 44,
};

export function screens(origin: string, feed: FeedAddress): LayoutFileScreen[] {
  const service = { origin, feed, screen: page };
  return [
    ...sections(feed),
    ...catalogue(feed),
    details(feed),
    player(feed),
    preload(service),
    ...search(feed),
    favourites,
    ...webPages(origin),
    signIn(service, SIGN_IN_SIZES),
    userAccount(service, "mobile"),
  ];
}
