/** The collections of titles that screens ask for. */
export type CollectionId =
  | "all"
  | "films"
  | "series"
  | "trending"
  | "new"
  | "originals"
  | "thrillers"
  | "worlds"
  | "family"
  | "true-stories"
  | "light"
  | "awarded"
  | "adventures"
  | "love"
  | "classics"
  | "short-films"
  | "series-new"
  | "series-crime"
  | "series-drama"
  | "series-comedy"
  | "series-science-fiction"
  | "series-family"
  | "series-documentary"
  | "series-short"
  | "late-night";

/** The paths of feeds within the catalogue. A name in double braces comes from the entry that opened the screen. */
export type FeedPath =
  | `collections/${CollectionId | "{{collection}}"}`
  | `featured/${"home" | "films" | "series" | "channels"}`
  | "channels"
  | "guide"
  | "episodes"
  | "genres"
  | "genres/{{id}}"
  | "charts/week"
  | "begun"
  | "entries/{{id}}"
  | "stories"
  | `titles/{{${"id" | "series"}}}`
  | "titles/{{series}}/parts"
  | "titles/{{series}}/seasons/{{season}}"
  | `titles/{{${"id" | "series"}}}/related`
  | `titles/{{id}}/seasons/${1 | 2 | 3}`
  | `search/${"films" | "series" | "episodes" | "nothing"}?q={{query}}`;

export const CATALOGUE_PATH = "/catalogue/";

/** The path that signs a film's stream for the viewer. */
export const SIGNER_PATH = "/streams/";

/** The path of the viewers' own lists, and of the events that change them. */
export const LISTS_PATH = "/lists/";

/** The path of web pages, which the app shows and viewers share. */
export const WEB_PATH = "/web/";

export type FeedAddress = (path: FeedPath, query?: Record<string, string>) => string;

export const feedAddress =
  (origin: string): FeedAddress =>
  (path, query) =>
    [`${origin}${CATALOGUE_PATH}${path}`, query && encode(query)].filter(Boolean).join("?");

const encode = (query: Record<string, string>) =>
  Object.entries(query)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join("&");
