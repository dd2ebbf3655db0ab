/*
 * Answers the app's requests for configuration, feeds and stream addresses with generated data, so
 * that a benchmark can choose how long the feeds are. Each request is reduced to an `Asked` value
 * and handed to the first builder in `ANSWERS` whose path occurs in the URL. The layouts point
 * their rails at feeds on the same origin, which come back through the same table. Films carry ids
 * made of rail and cell, so a single entry can be rebuilt from its address without any stored
 * state.
 */
import { LAYOUT_IDS } from "@sunvale/config/service/addresses";
import { CATALOGUE_PATH, SIGNER_PATH } from "@sunvale/config/service/feeds";
import { makeComponents } from "@sunvale/config/service/mobile/components";
import { configurationFiles } from "@sunvale/config/service/service";
import { cellStyleId } from "@sunvale/config/service/tv/cellStyles";
import { railGroup } from "@sunvale/config/service/tv/components";
import { titles } from "@sunvale/demo/catalogue/titles";
import { signed } from "@sunvale/demo/streams";
import type { Connect } from "vite";

/**
 * The hues in `film` depend on this number: 8 rails times 45 degrees fill the colour circle, and a
 * ninth rail would repeat the colour of the first.
 */
const RAILS = 8;

/** Serves the app a home screen like the plain page: eight rails of cells with a picture and a title. */
export function answerWithRails(entries: number): Connect.NextHandleFunction {
  return (request, response, next) => {
    const { origin, pathname, searchParams } = new URL(
      request.url ?? "/",
      `http://${request.headers.host}`,
    );
    // The first match in table order wins, so a path must stand before any shorter path that it
    // contains. The posters feed would otherwise be answered as an ordinary rail.
    const answer = Object.entries(ANSWERS).find(([path]) => pathname.includes(path))?.[1];
    if (!answer) return next();
    response.setHeader("content-type", "application/json");
    response.end(
      JSON.stringify(answer({ origin, pathname, entries, query: searchParams.get("q") })),
    );
  };
}

interface Asked {
  origin: string;
  pathname: string;
  entries: number;
  query: string | null;
}

const isForPhones = (pathname: string) => pathname.includes(LAYOUT_IDS.mobile);

/** The same for phones: cells of 216 points, so that one and a half are visible. Long feeds are shown as a grid. */
function phoneLayout({ origin, entries }: Asked) {
  // This `railGroup` shadows the imported one for televisions, so the rails below get the phone
  // measures.
  const { railGroup, grid } = makeComponents({
    poster: 112,
    card: 216,
    columns: 3,
    cardColumns: 2,
    rowColumns: 1,
    isWide: false,
    edge: 16,
  });
  const { layout } = configurationFiles(origin, "mobile");
  const rails = Array.from({ length: RAILS }, (_, rail) => ({
    ...railGroup(`bench/phone/${rail}`, `${origin}${CATALOGUE_PATH}bench/${rail}`),
    position: rail,
  }));
  const posters = grid("bench/phone/grid", `${origin}${POSTERS_PATH}`);
  // The last fling ends at the top, where it would refresh all feeds.
  const rules = { pull_to_refresh_enabled: false };
  // With 100 entries the home screen still has rails; from 101 on it has the one grid. Other
  // screens pass through unchanged.
  const screens = layout.screens?.map((screen) =>
    screen.home ? { ...screen, rules, ui_components: entries > 100 ? [posters] : rails } : screen,
  );
  return { ...layout, screens };
}

/**
 * Must be declared before `ANSWERS`, which uses it as a key while the module loads. `phoneLayout`
 * may stand above it because it runs only when a request arrives.
 */
const POSTERS_PATH = `${CATALOGUE_PATH}bench/posters`;

const ANSWERS: Record<string, (asked: Asked) => unknown> = {
  [`/layouts/${LAYOUT_IDS.mobile}.json`]: phoneLayout,
  "/layouts/layout.json": ({ origin }) => {
    const { layout } = configurationFiles(origin);
    const rails = Array.from({ length: RAILS }, (_, rail) => ({
      ...railGroup(`bench/${rail}`, `${origin}${CATALOGUE_PATH}bench/${rail}`, {
        cell: "poster",
        cellWidth: 348,
        rules: { item_limit: undefined },
      }),
      position: rail,
    }));
    // `{{query}}` is plain text here, not a template expression; it reaches the app as a
    // placeholder in the feed's address. The filled-in value comes back as `q`.
    const results = Array.from({ length: RAILS }, (_, rail) => ({
      ...railGroup(
        `bench/found/${rail}`,
        `${origin}${CATALOGUE_PATH}bench/${rail}/found?q={{query}}`,
      ),
      position: rail,
    }));
    const screens = layout.screens?.map((screen) => {
      if (screen.home) return { ...screen, ui_components: rails };
      return screen.type === "kf_search_screen" ? { ...screen, ui_components: results } : screen;
    });
    return { ...layout, screens };
  },
  "/cell_styles.json": ({ origin, pathname }) => {
    if (isForPhones(pathname)) return configurationFiles(origin, "mobile").cellStyles;
    const { cellStyles } = configurationFiles(origin);
    const cell = cellStyles[cellStyleId("poster")];
    const wide = { image_key: "image_base", image_aspect_ratio: "16x9" };
    // Later spreads win: the wide picture replaces the poster settings of the cell, and the
    // progress bar is off whatever the style says.
    const assets = { ...cell?.configuration.assets, ...wide, progress_bar_switch: false };
    const simpleCell = { ...cell, configuration: { ...cell?.configuration, assets } };
    return { ...cellStyles, [cellStyleId("poster")]: simpleCell };
  },
  // The later `media_group` replaces the one from `film`, so these cells load real image files
  // instead of inline pictures. Their ids are those of rail 0.
  [POSTERS_PATH]: ({ origin, entries }) => ({
    id: "posters",
    entry: Array.from({ length: entries }, (_, cell) => ({
      ...film(origin, 0, cell),
      media_group: [
        {
          type: "image",
          media_item: [{ key: "poster", src: `${origin}/pictures/poster/${posterOf(cell)}.webp` }],
        },
      ],
    })),
  }),
  [`${CATALOGUE_PATH}bench/`]: ({ origin, pathname, entries, query }) => {
    // Takes the first run of digits in the whole path, so no digits may stand before the rail's
    // number. `bench/3/found` gives 3; a path without digits gives 0, as `Number(null)` does.
    const rail = Number(/\d+/.exec(pathname));
    return {
      id: `rail-${rail}`,
      title: query ? `Found for ${query}` : `Rail ${rail + 1}`,
      entry: Array.from({ length: entries }, (_, cell) => film(origin, rail, cell)),
    };
  },
  // The last part of the path is a film's id: `entries/2-7` gives rail 2, cell 7, titled "Title
  // 8". Its next feed is `2-8`, and so on without an end, whatever `entries` is.
  [`${CATALOGUE_PATH}entries/`]: ({ origin, pathname }) => {
    const [rail, cell] = pathname.split("/").at(-1)?.split("-") ?? [];
    return { entry: [film(origin, Number(rail), Number(cell))] };
  },
  [SIGNER_PATH]: ({ origin }) => ({ data: { attributes: { stream_src: signed(stream(origin)) } } }),
};

const film = (origin: string, rail: number, cell: number) => ({
  id: `${rail}-${cell}`,
  title: `Title ${cell + 1}`,
  type: { value: "video" },
  content: { src: stream(origin), type: "video/hls" },
  media_group: [{ type: "image", media_item: [{ key: "image_base", src: picture(rail * 45) }] }],
  extensions: { play_next_feed_url: `${origin}${CATALOGUE_PATH}entries/${rail}-${cell + 1}` },
});

/**
 * Starts again at the first title when the cells outnumber the titles.
 */
const posterOf = (cell: number) => titles[cell % titles.length]?.id;

const stream = (origin: string) => `${origin}/media/film/master.m3u8`;

/**
 * An inline picture costs no request. The SVG has to be encoded because the percent signs in its
 * colour would otherwise be read as escapes in the URL. 336 by 189 is 16:9, like the cell style.
 */
const picture = (hue: number) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="336" height="189"><rect width="336" height="189" fill="hsl(${hue} 50% 40%)"/></svg>`,
  )}`;
