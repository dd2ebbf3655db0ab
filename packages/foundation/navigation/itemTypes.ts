import type { NavigationItem } from "./model";

/** Layouts of the first version try the types in this order. */
export const SCREEN_TYPES = {
  PLAYABLE: "playable",
  RIVER: "river",
  ARTICLE: "article",
  MENU_ITEM: "menu_item",
  URL_SCHEME: "url_scheme",
  LINK: "link",
  CONTENT_SCREEN: "content_screen",
} as const;

export type ScreenType = (typeof SCREEN_TYPES)[keyof typeof SCREEN_TYPES];

type ItemTest = (item: NavigationItem) => boolean;

/** Entries carry their type in a record, screens of the layout as a plain text. */
export const entryType = ({ type }: NavigationItem): string | undefined =>
  typeof type === "object" ? type?.value : undefined;

const isNamed =
  (...names: string[]): ItemTest =>
  (item) =>
    names.includes(entryType(item) ?? String(item.type));

const isPlayableType = isNamed("playable", "video", "audio", "channel", "program");

/** A stream is playable, whatever type the feed gives it. */
export const isPlayable: ItemTest = (item) =>
  isPlayableType(item) || /^(video|audio)\//.test(item.content?.type ?? "");
export const isLink = isNamed("link");
const isArticle = isNamed("article");
const isMenuItem = isNamed("menu_item");
const isUrlScheme = isNamed("url_scheme");

const OTHERS = [isPlayable, isArticle, isMenuItem, isUrlScheme, isLink];

/** A screen of the layout, or an entry that names no screen of its own. */
const isRiver: ItemTest = (item) =>
  !OTHERS.some((test) => test(item)) && (!entryType(item) || !item.screen_type);

const MATCHERS: Record<ScreenType, ItemTest> = {
  playable: isPlayable,
  river: isRiver,
  article: isArticle,
  menu_item: isMenuItem,
  url_scheme: isUrlScheme,
  link: isLink,
  content_screen: (item) => Boolean(item.screen_type),
};

export const getTypeMatcher = (screenType: ScreenType): ItemTest => MATCHERS[screenType];

/** Without a type it returns a function for the type. */
export function itemIsOfType(item: NavigationItem): (screenType: ScreenType) => boolean;
export function itemIsOfType(item: NavigationItem, screenType: ScreenType): boolean;
export function itemIsOfType(item: NavigationItem, screenType?: ScreenType) {
  if (!screenType) return (later: ScreenType) => itemIsOfType(item, later);
  return getTypeMatcher(screenType)(item);
}

type IdGetter = (item: NavigationItem) => string | number | undefined;

export const getIdProp: IdGetter = ({ id }) => id;
/** An entry may name the screen that opens it. */
const getScreenId: IdGetter = ({ screen_type, id }) => screen_type || id;

const ID_GETTERS: Record<string, IdGetter> = { river: getScreenId, content_screen: getScreenId };

export const getIdResolver = (screenType: string): IdGetter => ID_GETTERS[screenType] ?? getIdProp;
