import type { CollectionId } from "@sunvale/config/service/feeds";
import { channels } from "../catalogue/channels";
import { collection } from "../catalogue/collections";
import { episodes, episodesOf } from "../catalogue/episodes";
import type { Genre } from "../catalogue/facts";
import { FEATURED } from "../catalogue/featured";
import { PHRASES, type Phrases } from "../catalogue/phrases";
import { programmes } from "../catalogue/radio";
import { type Title, titles } from "../catalogue/titles";
import {
  channelEntry,
  type Entry,
  episodeEntry,
  type Feed,
  genreEntry,
  images,
  partEntry,
  programmeEntry,
  type Reader,
  storyEntry,
  titleEntry,
} from "./entries";

export interface Asked extends Reader {
  query: Record<string, string>;
  context: Record<string, unknown>;
}

/** Returns a feed and its page size; undefined when there is no such feed. */
type Maker = (
  asked: Asked,
  name: string,
  number: string,
) => { feed: Feed; page?: number } | undefined;

const feedOf = (id: string, title: string, entry: Entry[], extensions = {}): Feed => ({
  id,
  title,
  summary: "",
  type: { value: "feed" },
  media_group: [],
  extensions,
  entry,
});

const entriesOf = (list: readonly Title[], asked: Asked) =>
  list.map((title) => titleEntry(title, asked));

const titleById = (id: string) => titles.find((title) => title.id === id);
const isGenre = (id: string): id is Genre => Object.hasOwn(PHRASES.en.genres, id);

/** The parameter "range" selects a part of the collection; "withShowAll" appends an entry that opens the whole. */
const makeCollection: Maker = (asked, id) => {
  const { language, origin, query } = asked;
  const found = collection(id);
  if (!found) return undefined;
  const name = language === "en" && query.feedTitle ? query.feedTitle : found.names[language];
  const all = entriesOf(found.titles, asked);
  // Lets a pressed heading open the whole collection, like the last entry.
  const whole = { collection: id, showAll: PHRASES[language].showAll };
  if (!query.range) return { feed: feedOf(id, name, all, whole), page: 24 };
  const [from = 1, to = all.length] = query.range.split("-").map(Number);
  const part = all.slice(from - 1, to);
  const showAll: Entry = {
    id: `${id}-all`,
    title: PHRASES[language].showAll,
    summary: name,
    type: { value: "collection" },
    media_group: images({ image_base: query.showAllImage ?? `${origin}/pictures/show-all.webp` }),
    extensions: { collection: id, details: name },
  };
  const hasMore = query.withShowAll === "true" && part.length < all.length;
  return { feed: feedOf(id, name, hasMore ? [...part, showAll] : part, whole) };
};

/** The collections that follow a section's featured title when more entries are requested. */
const ALSO_FEATURED: Record<string, CollectionId> = {
  home: "originals",
  films: "awarded",
  series: "series-new",
};

const makeFeatured: Maker = (asked, section) => {
  const id = new Map(Object.entries(FEATURED)).get(section);
  const others = ALSO_FEATURED[section];
  const featured = [
    ...titles.filter((title) => title.id === id),
    ...((others && collection(others)?.titles) ?? []),
  ];
  const entries = [
    ...entriesOf([...new Set(featured)], asked),
    ...channels
      .toSorted((one, other) => Number(other.id === id) - Number(one.id === id))
      .map((one) => channelEntry(one, asked)),
  ];
  const count = Number(asked.query.count) || 1;
  return { feed: feedOf(`featured-${section}`, "", entries.slice(0, count)) };
};

const makeChannels: Maker = (asked) => ({
  feed: feedOf("channels", PHRASES[asked.language].channels, [
    ...channels.map((channel) => channelEntry(channel, asked)),
    ...programmes.map((programme) => programmeEntry(programme, asked)),
  ]),
});

/** The first episode of every series, then the second ones, and so on. */
const MIXED = episodes
  .toSorted((one, other) => one.season - other.season || one.number - other.number)
  .slice(0, 500);

const makeEpisodes: Maker = (asked) => {
  const { language } = asked;
  const phrases = PHRASES[language];
  const entries = MIXED.map((episode) => ({
    ...episodeEntry(episode, asked),
    title: episode.series.words[language].title,
    summary: `${phrases.episode(episode.season, episode.number)}  ·  ${episode.words[language].title}`,
  }));
  return { feed: feedOf("episodes", phrases.episodes, entries), page: 50 };
};

/** The next episode; an empty feed after the last one of a series. */
const makeNextEpisode: Maker = (asked, id) => {
  const episode = episodes.find((each) => each.id === id);
  if (!episode) return undefined;
  const all = episodesOf(episode.series);
  const next = all[all.findIndex((each) => each.id === id) + 1];
  return { feed: feedOf(`${id}-next`, "", next ? [episodeEntry(next, asked)] : []) };
};

const makeGenres: Maker = (asked) => ({
  feed: feedOf(
    "genres",
    "",
    Object.keys(PHRASES.en.genres)
      .filter(isGenre)
      .map((genre) => genreEntry(genre, asked)),
  ),
});

const makeGenre: Maker = (asked, genre) =>
  isGenre(genre)
    ? {
        feed: feedOf(
          genre,
          PHRASES[asked.language].genres[genre],
          entriesOf(
            titles.filter(({ genres }) => genres.includes(genre)),
            asked,
          ),
        ),
        page: 24,
      }
    : undefined;

const makeWeek: Maker = (asked) => ({
  feed: feedOf(
    "week",
    PHRASES[asked.language].week,
    entriesOf(titles.filter(({ year }) => year > 2021).slice(0, 20), asked).map((entry, index) => ({
      ...entry,
      extensions: { ...entry.extensions, overline: PHRASES[asked.language].rank(index + 1) },
    })),
  ),
});

/** The entry at the top of a title's own screen. For a series it plays the first episode. */
const makeTitle: Maker = (asked, id) => {
  const title = titleById(id);
  if (!title) return undefined;
  const [first] = episodesOf(title).map((episode) => episodeEntry(episode, asked));
  const entry = titleEntry(title, asked);
  // Which episode follows depends on the one that then plays.
  if (first) Object.assign(entry, { type: first.type, content: first.content });
  return { feed: feedOf(id, entry.title, [entry]) };
};

/** Finds a playable entry in the whole catalogue. */
export const findEntry = (asked: Asked, id: string): Entry | undefined =>
  find(channels, id, (channel) => channelEntry(channel, asked)) ??
  find(programmes, id, (programme) => programmeEntry(programme, asked)) ??
  find(episodes, id, (episode) => episodeEntry(episode, asked)) ??
  find(titles, id, (title) => titleEntry(title, asked));

/** The ids that the app sends under this name. */
const idsIn = ({ context }: Asked, key: string) => String(context[key] ?? "").split(",");

const BEGUN = "continue-watching.ids";

/**
 * The entry that the app fetches again before it plays. For a series that is the episode which the viewer began last, or
 * the first one. They find its place again wherever it is listed.
 */
export const makeEntry: Maker = (asked, id) => {
  const title = titleById(id);
  const all = title ? episodesOf(title).map((episode) => episode.id) : [];
  const begun = idsIn(asked, BEGUN).find((each) => all.includes(each));
  const entry = findEntry(asked, begun ?? all[0] ?? id);
  return entry && { feed: feedOf(id, entry.title, [entry]) };
};

/** The entries whose ids the app sends, in the same order: the viewer's begun or favourite films. */
const makeNamed =
  (key: string, title: (phrases: Phrases) => string): Maker =>
  (asked) => {
    const entries = idsIn(asked, key).flatMap((id) => findEntry(asked, id) ?? []);
    return { feed: feedOf(key, title(PHRASES[asked.language]), entries) };
  };

const find = <Item extends { id: string }>(
  items: readonly Item[],
  id: string,
  toEntry: (item: Item) => Entry,
) => {
  const item = items.find((each) => each.id === id);
  return item && toEntry(item);
};

const makeSeason: Maker = (asked, id, number) => {
  const title = titleById(id);
  const season = title && episodesOf(title).filter((episode) => episode.season === Number(number));
  return (
    season && {
      feed: feedOf(
        `${id}-${number}`,
        PHRASES[asked.language].season(Number(number)),
        season.map((episode) => episodeEntry(episode, asked)),
      ),
    }
  );
};

/** The seasons of a series, followed by its related titles. */
const makeParts: Maker = (asked, id) => {
  const title = titleById(id);
  return (
    title && {
      feed: feedOf(
        `${id}-parts`,
        title.words[asked.language].title,
        [...title.seasons.keys()]
          .map((index) => partEntry(title, index + 1, asked))
          .concat(partEntry(title, 0, asked)),
      ),
    }
  );
};

const STORIES = 8;

/** Entries for the web pages about the newest titles. */
const makeStories: Maker = (asked) => ({
  feed: feedOf(
    "stories",
    PHRASES[asked.language].behind,
    titles
      .toSorted((one, other) => other.year - one.year)
      .slice(0, STORIES)
      .map((title) => storyEntry(title, asked)),
  ),
});

const makeRelated: Maker = (asked, id) => {
  const name = PHRASES[asked.language].related;
  const isChannel = channels.some((channel) => channel.id === id);
  const title = titleById(id) ?? episodes.find((episode) => episode.id === id)?.series;
  const genre = title?.genres[0];
  if (!genre && !isChannel) return undefined;
  const entries = genre
    ? entriesOf(
        titles.filter((other) => other !== title && other.genres.includes(genre)).slice(0, 14),
        asked,
      )
    : channels.filter((other) => other.id !== id).map((other) => channelEntry(other, asked));
  return { feed: feedOf(`${id}-related`, name, entries) };
};

/** The message of a search without results; empty as soon as there is one. */
function makeNothing({ query, language }: Asked, isFound: boolean): Feed {
  const id = "found-nothing";
  const title = PHRASES[language].nothing((query.q ?? "").trim());
  return feedOf(id, title, isFound ? [] : [feedOf(id, title, [])]);
}

/** Searches titles by a part of their name, in all languages. */
const makeSearch: Maker = (asked, kind) => {
  const wanted = (asked.query.q ?? "").trim().toLowerCase();
  const isFound = ({ words }: Pick<Title, "words">) =>
    wanted !== "" && Object.values(words).some(({ title }) => title.toLowerCase().includes(wanted));
  if (kind === "episodes") {
    const entries = episodes.filter(isFound).map((episode) => episodeEntry(episode, asked));
    return { feed: feedOf("found-episodes", PHRASES[asked.language].found, entries), page: 24 };
  }
  if (kind === "nothing")
    return { feed: makeNothing(asked, [...titles, ...episodes].some(isFound)) };
  const searched = collection(kind);
  if (!searched) return undefined;
  const found = entriesOf(searched.titles.filter(isFound), asked);
  return { feed: feedOf(`found-${kind}`, searched.names[asked.language], found), page: 24 };
};

/** Returns the request's parameters, for tests of what the app sends. */
const makeEcho: Maker = ({ context, query }) => ({
  feed: feedOf("echo", "", [], { context, query }),
});

/** A star in a path stands for a name. */
export const MAKERS: readonly [path: string, make: Maker][] = [
  ["collections/*", makeCollection],
  ["featured/*", makeFeatured],
  ["channels", makeChannels],
  ["episodes", makeEpisodes],
  ["episodes/*/next", makeNextEpisode],
  ["genres", makeGenres],
  ["genres/*", makeGenre],
  ["charts/week", makeWeek],
  ["entries/*", makeEntry],
  ["begun", makeNamed(BEGUN, ({ begun }) => begun)],
  ["stories", makeStories],
  ["titles/*", makeTitle],
  ["titles/*/parts", makeParts],
  ["titles/*/seasons/*", makeSeason],
  ["titles/*/related", makeRelated],
  ["search/*", makeSearch],
  ["echo", makeEcho],
];
