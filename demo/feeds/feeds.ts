import { CATALOGUE_PATH } from "@sunvale/config/service/feeds";
import { isLanguage } from "@sunvale/config/service/texts";
import { type Answer, json } from "../answer";
import { channels } from "../catalogue/channels";
import { collection } from "../catalogue/collections";
import { episodes, episodesOf } from "../catalogue/episodes";
import { PHRASES } from "../catalogue/phrases";
import { type Genre, titles } from "../catalogue/titles";
import type { ReceivedRequest } from "../requests";
import {
  channelEntry,
  type Entry,
  episodeEntry,
  type Feed,
  genreEntry,
  images,
  type Reader,
  titleEntry,
} from "./entries";

interface Asked extends Reader {
  request: ReceivedRequest;
}

const feedOf = (id: string, title: string, entry: Entry[]): Feed => ({
  id,
  title,
  summary: "",
  type: { value: "feed" },
  media_group: [],
  extensions: {},
  entry,
});

const titleById = (id: string) => titles.find((title) => title.id === id);
const isGenre = (id: string): id is Genre => Object.hasOwn(PHRASES.en.genres, id);

const FEEDS: [RegExp, (asked: Asked, name: string, number: string) => Feed | undefined][] = [
  [/^collections\/([\w-]+)$/, (asked, id) => collectionFeed(asked, id)],
  [
    /^featured\/(\w+)$/,
    (asked, section) => {
      const [entry] =
        section === "channels"
          ? channels.map((channel) => channelEntry(channel, asked))
          : titles
              .filter(({ seasons }) => section !== "films" || seasons.length === 0)
              .map((title) => titleEntry(title, asked));
      return feedOf(`featured-${section}`, "", entry ? [entry] : []);
    },
  ],
  [
    /^channels$/,
    (asked) =>
      feedOf(
        "channels",
        PHRASES[asked.language].channels,
        channels.map((channel) => channelEntry(channel, asked)),
      ),
  ],
  [
    /^episodes$/,
    (asked) =>
      paged(
        asked,
        50,
        feedOf(
          "episodes",
          PHRASES[asked.language].allEpisodes,
          episodes.slice(0, 500).map((episode) => episodeEntry(episode, asked)),
        ),
      ),
  ],
  [
    /^genres$/,
    (asked) =>
      feedOf(
        "genres",
        "",
        Object.keys(PHRASES.en.genres)
          .filter(isGenre)
          .map((genre) => genreEntry(genre, asked)),
      ),
  ],
  [
    /^genres\/([\w-]+)$/,
    (asked, genre) =>
      isGenre(genre)
        ? paged(
            asked,
            24,
            feedOf(
              genre,
              PHRASES[asked.language].genres[genre],
              titles
                .filter(({ genres }) => genres.includes(genre))
                .map((title) => titleEntry(title, asked)),
            ),
          )
        : undefined,
  ],
  [
    /^charts\/week$/,
    (asked) =>
      feedOf(
        "week",
        PHRASES[asked.language].week,
        titles.slice(0, 20).map((title) => titleEntry(title, asked)),
      ),
  ],
  [
    /^titles\/([\w-]+)$/,
    (asked, id) => {
      const title = titleById(id);
      return title && feedOf(id, title.words[asked.language].title, [titleEntry(title, asked)]);
    },
  ],
  [
    /^titles\/([\w-]+)\/seasons\/(\d+)$/,
    (asked, id, number) => {
      const title = titleById(id);
      return (
        title &&
        feedOf(
          `${id}-${number}`,
          PHRASES[asked.language].season(Number(number)),
          episodesOf(title)
            .filter(({ season }) => season === Number(number))
            .map((episode) => episodeEntry(episode, asked)),
        )
      );
    },
  ],
  [
    /^titles\/([\w-]+)\/related$/,
    (asked, id) => {
      const genre = titleById(id)?.genres[0];
      return (
        genre &&
        feedOf(
          `${id}-related`,
          PHRASES[asked.language].related,
          titles
            .filter((title) => title.id !== id && title.genres.includes(genre))
            .slice(0, 14)
            .map((title) => titleEntry(title, asked)),
        )
      );
    },
  ],
  [
    /^search$/,
    (asked) => {
      const query = (asked.request.query.q ?? "").trim().toLowerCase();
      const found = titles.filter(({ words }) =>
        words[asked.language].title.toLowerCase().includes(query),
      );
      return feedOf("search", "", query ? found.map((title) => titleEntry(title, asked)) : []);
    },
  ],
  [
    /^echo$/,
    ({ request }) => ({ ...feedOf("echo", "", []), extensions: { context: request.context } }),
  ],
];

/** The catalogue, also under the path that apps of older layouts know. */
const PATH = new RegExp(`^(?:${CATALOGUE_PATH}|/mpx/entertainment/)(.+)$`);

export function feed(request: ReceivedRequest): Answer | undefined {
  const name = PATH.exec(request.path)?.[1];
  if (!name) return undefined;
  const { languageCode } = request.context;
  const language = isLanguage(languageCode) ? languageCode : "en";
  for (const [pattern, answer] of FEEDS) {
    const match = pattern.exec(name);
    const found =
      match &&
      answer({ request, origin: request.origin, language }, match[1] ?? "", match[2] ?? "");
    if (found) return json(found);
  }
  return undefined;
}

/** "range" asks for a part, and "withShowAll" for a last entry that leads to the whole. */
function collectionFeed(asked: Asked, id: string): Feed | undefined {
  const { language, origin, request } = asked;
  const found = collection(id);
  if (!found) return undefined;
  const { feedTitle, range, withShowAll, showAllImage } = request.query;
  const name = language === "en" && feedTitle ? feedTitle : found.names[language];
  const entries = found.titles.map((title) => titleEntry(title, asked));
  const [from = 1, to = entries.length] = (range ?? "").split("-").filter(Boolean).map(Number);
  if (!range) return paged(asked, 24, feedOf(id, name, entries));
  const showAll: Entry = {
    id: `${id}-all`,
    title: PHRASES[language].showAll,
    summary: name,
    type: { value: "collection" },
    media_group: images({ image_base: showAllImage ?? `${origin}/pictures/show-all.webp` }),
    extensions: { collection: id, details: name },
  };
  const shown = entries.slice(from - 1, to);
  return feedOf(id, name, withShowAll === "true" && shown.length > 0 ? [...shown, showAll] : shown);
}

function paged({ request }: Asked, size: number, feed: Feed): Feed {
  const page = Math.max(1, Math.trunc(Number(request.query.page)) || 1);
  const end = page * size;
  return {
    ...feed,
    entry: feed.entry.slice(end - size, end),
    ...(end < feed.entry.length && { next: `${request.origin}${request.path}?page=${page + 1}` }),
  };
}
