import { CATALOGUE_PATH, WEB_PATH } from "@sunvale/config/service/feeds";
import type { Language } from "@sunvale/config/service/texts";
import type { Channel } from "../catalogue/channels";
import type { Episode } from "../catalogue/episodes";
import type { Genre } from "../catalogue/facts";
import { FEATURED } from "../catalogue/featured";
import { PHRASES } from "../catalogue/phrases";
import type { Programme } from "../catalogue/radio";
import { isSeries, type Title } from "../catalogue/titles";

export interface Entry {
  id: string;
  title: string;
  summary: string;
  type: { value: string };
  content?: { src: string; type: string };
  link?: { href: string; rel: string };
  media_group: { type: "image"; media_item: { key: string; src: string }[] }[];
  extensions: Record<string, unknown>;
}

export interface Feed extends Omit<Entry, "content"> {
  entry: Entry[];
  next?: string;
}

/**
 * The client's language, and the origin under which it reaches the service, for the addresses of pictures and
 * videos.
 */
export interface Reader {
  origin: string;
  language: Language;
}

const FEATURES: string[] = Object.values(FEATURED);

export const images = (pictures: Record<string, string>): Entry["media_group"] => [
  { type: "image", media_item: Object.entries(pictures).map(([key, src]) => ({ key, src })) },
];

const video = ({ origin }: Reader, name = "film/master") => ({
  src: `${origin}/media/${name}.m3u8`,
  type: "video/hls",
});

/** The positions, in seconds, of films that the viewer has begun. */
const RESUME_TIMES = new Map([
  ["the-sea-is-not-for-sale", 21],
  ["snow-day-forever", 12],
  ["morning-shift", 33],
]);

/** The only film whose video is as long as its entry says. */
const LONG = "slow-train-warm-tea";

/** The date of these positions. Later ones that a device has stored are newer. */
const LEFT_AT = Date.UTC(2025, 0, 1, 21);

/** The films that require a sign-in. */
const MEMBERS_ONLY = ["the-falconers-debt", "the-bell-foundry"];

const joined = (...parts: (string | undefined)[]) => parts.filter(Boolean).join("  ·  ");

const pageOf = ({ id }: Title, { origin, language }: Reader) =>
  `${origin}${WEB_PATH}titles/${id}?language=${language}`;

/** The message and address for sharing a title. */
const shared = (title: Title, reader: Reader) => ({
  share_message: `Sunvale: ${title.words[reader.language].title}`,
  share_url: pageOf(title, reader),
});

export function titleEntry(title: Title, reader: Reader): Entry {
  const { id, genres, year, minutes, seasons, words } = title;
  const phrases = PHRASES[reader.language];
  const { origin } = reader;
  const series = isSeries(title);
  const length = series ? phrases.seasons(seasons.length) : phrases.minutes(minutes);
  return {
    id,
    ...words[reader.language],
    type: { value: series ? "series" : "video" },
    ...(!series && { content: video(reader, id === LONG ? "film/recording" : "film/master") }),
    media_group: images({
      image_base: `${origin}/pictures/wide/${id}.webp`,
      poster: `${origin}/pictures/poster/${id}.webp`,
      ...((series || FEATURES.includes(id)) && { hero: `${origin}/pictures/hero/${id}.webp` }),
    }),
    extensions: {
      details: joined(genres[0] && phrases.genres[genres[0]], `${year}`, length),
      ...(series && { id }),
      ...shared(title, reader),
      genres,
      year,
      free: !MEMBERS_ONLY.includes(id),
      requires_authentication: MEMBERS_ONLY.includes(id),
      ...(!series && { duration: minutes * 60 }),
      ...(RESUME_TIMES.has(id) && {
        resumeTime: RESUME_TIMES.get(id),
        resumeLastUpdate: LEFT_AT,
      }),
      ...(year > 2024 && { tag: phrases.fresh }),
    },
  };
}

/** An entry that links to the web page about a title. */
export function storyEntry(title: Title, reader: Reader): Entry {
  const { title: name, summary } = title.words[reader.language];
  const { behind } = PHRASES[reader.language];
  return {
    id: `${title.id}-story`,
    title: name,
    summary,
    type: { value: "link" },
    link: { href: pageOf(title, reader), rel: "self" },
    media_group: images({ image_base: `${reader.origin}/pictures/wide/${title.id}.webp` }),
    extensions: { details: behind },
  };
}

/** A season of a series or, with 0, the related titles. */
export const partEntry = (title: Title, season: number, { language }: Reader): Entry => ({
  id: `${title.id}-${season || "related"}`,
  title: season ? PHRASES[language].season(season) : PHRASES[language].related,
  summary: "",
  type: { value: season ? "season" : "related" },
  media_group: [],
  extensions: { id: title.id, ...(season && { season }) },
});

export function episodeEntry(episode: Episode, reader: Reader): Entry {
  const { id, series, season, number, isLast, words } = episode;
  const phrases = PHRASES[reader.language];
  const { title, summary } = words[reader.language];
  return {
    id,
    title: `${number}. ${title}`,
    summary,
    type: { value: "video" },
    content: video(reader),
    media_group: images({
      image_base: `${reader.origin}/pictures/episode/${series.id}-${episode.picture}.webp`,
    }),
    extensions: {
      overline: series.words[reader.language].title,
      details: joined(phrases.episode(season, number), phrases.minutes(series.minutes)),
      series: series.id,
      ...shared(series, reader),
      season,
      episode: number,
      duration: series.minutes * 60,
      free: true,
      requires_authentication: false,
      ...(!isLast && {
        play_next_feed_url: `${reader.origin}${CATALOGUE_PATH}episodes/${id}/next`,
      }),
    },
  };
}

export function channelEntry(channel: Channel, reader: Reader): Entry {
  return {
    id: channel.id,
    ...channel.words[reader.language],
    type: { value: "channel" },
    content: video(reader, "live/master"),
    media_group: images({
      image_base: `${reader.origin}/pictures/wide/${channel.id}.webp`,
      ...(FEATURES.includes(channel.id) && {
        hero: `${reader.origin}/pictures/hero/${channel.id}.webp`,
      }),
    }),
    extensions: {
      tag: PHRASES[reader.language].live,
      live: true,
      free: true,
      requires_authentication: false,
    },
  };
}

export function programmeEntry(programme: Programme, { language, origin }: Reader): Entry {
  const picture = `${origin}/pictures/wide/${programme.picture}.webp`;
  return {
    id: programme.id,
    ...programme.words[language],
    type: { value: "audio" },
    content: { src: `${origin}/media/film/audio-en.m3u8`, type: "audio/hls" },
    media_group: images({ image_base: picture, "16:9": picture }),
    extensions: {
      start_time: programme.from,
      end_time: programme.to,
      free: true,
      requires_authentication: false,
    },
  };
}

export const genreEntry = (genre: Genre, { language }: Reader): Entry => ({
  id: genre,
  title: PHRASES[language].genres[genre],
  summary: "",
  type: { value: "genre" },
  media_group: [],
  extensions: {},
});
