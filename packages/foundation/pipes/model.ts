export interface MediaItem {
  type?: string;
  key?: string;
  src?: string;
}

export interface MediaGroup {
  type?: string;
  media_item: MediaItem[];
}

export interface FeedEntry {
  id?: string | number;
  title?: string;
  summary?: string;
  type?: { value?: string };
  /** `unsignedSrc` is the address of a stream before it was signed; null if there was none. */
  content?: { src?: string; type?: string; rel?: string; unsignedSrc?: string | null };
  link?: { href?: string; rel?: string; type?: string };
  media_group?: MediaGroup[];
  extensions?: Record<string, unknown>;
  /** The entry's own values of the extensions that are set for one playback. */
  ownExtensions?: Record<string, unknown>;
  screen_type?: string;
  [member: string]: unknown;
}

export interface Feed extends FeedEntry {
  entry?: FeedEntry[];
  /** The address of the next page. */
  next?: string;
}

export interface OrvoPipesData {
  url?: string;
  loading: boolean;
  data: Feed | null;
  error?: unknown;
  riverId?: string;
}

/** The state of all feeds, by their URLs. */
export type FeedSlice = Record<string, OrvoPipesData>;
