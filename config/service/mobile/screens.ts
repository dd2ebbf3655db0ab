import type { LayoutFileScreen } from "../../formats";
import { DUSK, NIGHT, SOFT_WHITE, SUN, WHITE } from "../colors";
import { type CollectionId, type FeedAddress, WEB_PATH } from "../feeds";
import { component, screenMaker, source } from "../records";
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
import type { Language } from "../texts";
import { cellStyleId } from "./cellStyles";
import { BELOW_BAR, type Components, type Form, makeComponents } from "./components";
import icons from "./icons.json";
import { drawer, drawerBar, ownBar, plainBar, sectionBar, tabBar, titleBar } from "./navigations";

/** Makes a section of the service. */
const section = screenMaker([sectionBar, tabBar]);
/** Makes a screen of the catalogue, with the drawer. */
const shelf = screenMaker([drawerBar, drawer]);
/** Makes a screen that an entry opens. */
const page = screenMaker([titleBar, tabBar]);
/** Makes one of the viewer's own screens. */
const own = screenMaker([ownBar, tabBar]);

interface Service extends Components {
  edge: number;
  origin: string;
  feed: FeedAddress;
}

const REFRESHED = { rules: { pull_to_refresh_enabled: true } };

const POSTERS = { cell: "poster" } as const;

/** The first titles of each collection, with a button for all of them. Posters and wide pictures alternate. */
const collections = ({ railGroup, feed }: Service, name: string, ids: readonly CollectionId[]) =>
  ids.map((id, index) =>
    railGroup(`mobile/${name}/${id}`, feed(`collections/${id}`, { range: "1-12" }), {
      ...(index % 2 === 0 && POSTERS),
      header: id === "originals" ? "badgeHeader" : "wayHeader",
    }),
  );

const SERIES = [
  "series-new",
  "series-crime",
  "series-drama",
  "series-comedy",
  "series-science-fiction",
  "series-family",
  "series-documentary",
  "series-short",
] as const;

const sections = (service: Service) => {
  const { feed, features, railGroup, listGroup } = service;
  const featured = (name: "home" | "films" | "series" | "channels") =>
    features(`mobile/${name}/featured`, feed(`featured/${name}`, { count: "5" }));
  return [
    section(
      "home",
      "Home",
      [
        featured("home"),
        // Home stays open below a film, so this list is requested again after each change.
        railGroup("mobile/home/begun", "pipesv2://continue-watching", { groupRules: ASKED_ANEW }),
        ...collections(service, "home", ["trending", "new", "originals"]),
        railGroup("mobile/home/stories", feed("stories")),
        ...collections(service, "home", ["thrillers", "worlds", "family", "true-stories", "light"]),
      ],
      { home: true, home_offline: true, ...REFRESHED },
    ),
    section(
      "films",
      "Films",
      [
        featured("films"),
        ...collections(service, "films", [
          "awarded",
          "adventures",
          "love",
          "classics",
          "short-films",
        ]),
      ],
      REFRESHED,
    ),
    section(
      "entertainment",
      "Series",
      [featured("series"), ...collections(service, "series", SERIES)],
      REFRESHED,
    ),
    section(
      "live",
      "Live",
      [
        listGroup("mobile/live/channels", feed("channels")),
        ...collections(service, "live", ["late-night"]),
      ],
      REFRESHED,
    ),
  ];
};

const TAB_PADDING = 10;

/** Tabs are as wide as their texts, and scroll when there are many. */
const TABS = {
  display_mode: "dynamic",
  display_mode_tabs_alignment: "left",
  ...Object.fromEntries(
    ["ios", "android"].flatMap((system) =>
      Object.entries({ active: SUN, default: SOFT_WHITE }).flatMap(([state, color]) =>
        Object.entries({
          font_family: "Ubuntu-Medium",
          font_size: 15,
          line_height: 20,
          letter_spacing: 0,
          font_color: color,
        }).map(([key, value]) => [`text_label_${state}_${system}_${key}`, value]),
      ),
    ),
  ),
  tab_bar_background_color: NIGHT,
  tab_bar_elevation: 0,
  tab_bar_shadow_color: "rgba(0, 0, 0, 0)",
  tab_cell_padding_top: 12,
  tab_cell_padding_bottom: 12,
  tab_cell_padding_left: TAB_PADDING,
  tab_cell_padding_right: TAB_PADDING,
  tab_cell_indicator_height: 3,
  tab_cell_indicator_color: SUN,
};

/** Aligns the first tab's text with the rest of the screen. */
const tabs = (edge: number, address: string): Partial<LayoutFileScreen> => ({
  type: "kiteframe-tabs",
  data: { ...source(address) },
  styles: { ...TABS, tab_bar_padding_horizontal: edge - TAB_PADDING },
});

const catalogue = ({ edge, feed, grid, list, header }: Service) => [
  shelf("genres", "Genres", [], tabs(edge, feed("genres"))),
  page("genre", "A genre", [grid("mobile/genre/grid", feed("genres/{{id}}"), BELOW_BAR)]),
  shelf("week", "This week", [
    header("mobile/week/header", feed("charts/week")),
    list("mobile/week/list", feed("charts/week")),
  ]),
  shelf("titles", "All titles", [
    header("mobile/titles/header", feed("collections/all")),
    grid("mobile/titles/grid", feed("collections/all")),
  ]),
  page("collection", "A collection", [
    grid("mobile/collection/grid", feed("collections/{{collection}}"), BELOW_BAR),
  ]),
];

/** A series has a tab for each season, and one for similar titles at the end. */
const details = ({ edge, feed, hero, rows, grid }: Service) => [
  page(
    "details",
    "A series",
    hero("mobile/details/hero", feed("titles/{{series}}")),
    tabs(edge, feed("titles/{{series}}/parts")),
  ),
  page("season", "A season", [
    rows("mobile/season/list", feed("titles/{{series}}/seasons/{{season}}"), {
      cell: "episode",
      ...BELOW_BAR,
    }),
  ]),
  page("related", "More like this", [
    grid("mobile/related/grid", feed("titles/{{series}}/related"), BELOW_BAR),
  ]),
];

const FILM_FONTS = Object.fromEntries(
  Object.entries({
    title: "Ubuntu-Bold",
    subtitle: "Ubuntu-Medium",
    docked_player_title: "Ubuntu-Bold",
    docked_player_subtitle: "Ubuntu-Medium",
    scrub: "Ubuntu-Medium",
    lock: "Ubuntu-Medium",
  }).flatMap(([text, font]) =>
    ["ios", "android"].map((system) => [`${text}_font_${system}`, font]),
  ),
);

/** The screen of the player, with the content below the film. */
const player = ({ feed, railGroup }: Service) =>
  page(
    "player",
    "Player",
    [
      component("mobile/player/details", "video-details-kf", cellStyleId("details"), {
        rules: { component_cells_selectable: false },
        styles: { component_margin_top: 16 },
      }),
      // Shown with wide pictures, since channels and episodes have no posters.
      railGroup("mobile/player/related", feed("titles/{{id}}/related")),
    ],
    {
      type: "KiteframePlayerPlugin",
      general: { screen_orientation: "landscapeSensor" },
      hooks: FILM_HOOKS,
      navigations: [],
      styles: {
        use_video_modal: true,
        player_preview_image_key: "image_base",
        modal_background_color: NIGHT,
        docked_player_background_color: DUSK,
        scrub_progress: SUN,
        docked_scrub_progress: SUN,
        ...FILM_FONTS,
      },
    },
  );

const SEARCH_BAR = {
  navbar_android_background_color: NIGHT,
  status_android_background_color: NIGHT,
  back_android_icon_asset: icons.backButton,
  back_android_icon_width: 38,
  back_android_icon_height: 44,
  clear_android_icon_asset: icons.clearButton,
  clear_android_icon_width: 38,
  clear_android_icon_height: 44,
  search_text_selection_android_color: SUN,
  search_android_font_family: "Ubuntu-Medium",
};

const search = (service: Service) => {
  const { feed, railGroup, listGroup, message } = service;
  return [
    page(
      "suggestions",
      "Before a search",
      collections(service, "suggestions", ["trending", "new"]),
    ),
    page(
      "search",
      "Search",
      [
        railGroup("mobile/search/films", feed("search/films?q={{query}}"), POSTERS),
        railGroup("mobile/search/series", feed("search/series?q={{query}}"), POSTERS),
        listGroup("mobile/search/episodes", feed("search/episodes?q={{query}}"), {
          cell: "episode",
        }),
        message("mobile/search/nothing", feed("search/nothing?q={{query}}")),
      ],
      {
        type: "kf_search_screen",
        general: { fallback: screenId("suggestions"), autofocus_enabled: true },
        localizations: SEARCH_TEXTS,
        styles: SEARCH_BAR,
      },
    ),
  ];
};

const favourites = ({ ownCards }: Service) =>
  own("favourites", "My list", [ownCards("mobile/favourites/grid")], {
    type: "favorites",
    localizations: FAVOURITES_TEXTS,
    styles: {
      empty_text_font_color: SOFT_WHITE,
      empty_text_number_of_lines: 3,
      ...Object.fromEntries(
        ["ios", "android"].flatMap((system) => [
          [`empty_text_${system}_font_size`, 16],
          [`empty_text_${system}_line_height`, 24],
          [`empty_text_family_${system}_font_selector`, "Ubuntu-Medium"],
        ]),
      ),
      empty_text_margin_left: 32,
      empty_text_margin_right: 32,
    },
  });

const WEB_PAGE = {
  type: "webview_screen_kf",
  localizations: {
    en: { loading_text: "Loading", reload_button_text: "Reload page", share_button_text: "Share" },
    es: {
      loading_text: "Cargando",
      reload_button_text: "Recargar",
      share_button_text: "Compartir",
    },
    he: { loading_text: "טעינה", reload_button_text: "טעינה מחדש", share_button_text: "שיתוף" },
  } satisfies Record<Language, object>,
  styles: {
    background_color: NIGHT,
    status_ios_background_color: NIGHT,
    status_android_background_color: NIGHT,
    navbar_background_color: NIGHT,
    menu_background_color: DUSK,
    loading_progress_color: SUN,
    page_title_text_color: WHITE,
    ...Object.fromEntries(
      ["page_title", "url_text"].flatMap((text) =>
        ["ios", "android"].map((system) => [`${text}_${system}_font_family`, "Ubuntu-Medium"]),
      ),
    ),
  },
};

const webPages = (origin: string, { isWide }: Form) => {
  const general = {
    use_pipes_endpoint: true,
    // Pages are upright by default, but tablets are held either way.
    ...(isWide && { screen_orientation: "all" }),
  };
  return [
    // Has a bar of its own with a way back, because other sites' pages lead on to further pages.
    page("page", "A web page", [], {
      ...WEB_PAGE,
      general: { ...general, hide_app_nav_bar: true, hide_webview_nav_bar: false },
    }),
    shelf("about", "About Sunvale", [], {
      ...WEB_PAGE,
      general: { ...general, custom_url: `${origin}${WEB_PATH}about` },
    }),
  ];
};

/** The plugin draws these at a bit less than half their size. */
const SIGN_IN_SIZES = {
  title_font_size: 60,
  text_font_size: 34,
  text_url_font_size: 40,
  text_code_font_size: 96,
  action_button_width: 620,
  action_button_height: 106,
  action_button_font_size: 38,
  ...signOutStyles(60, 36),
};

export const screensIn =
  (form: Form) =>
  (origin: string, feed: FeedAddress): LayoutFileScreen[] => {
    const service = { origin, feed, edge: form.edge, ...makeComponents(form) };
    return [
      ...sections(service),
      ...catalogue(service),
      ...details(service),
      player(service),
      ...preloads({ ...service, screen: own }),
      ...search(service),
      favourites(service),
      ...webPages(origin, form),
      signIn({ ...service, screen: screenMaker([plainBar]) }, SIGN_IN_SIZES, {}),
      userAccount({ ...service, screen: own }, "mobile"),
    ];
  };
