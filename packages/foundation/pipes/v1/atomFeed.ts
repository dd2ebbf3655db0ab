/*
 * Reads an atom document into the feed model in two stages: the XML parser makes plain objects,
 * and the readers pick the members they know. The feed itself goes through the same reader as its
 * entries, since both share id, title, link and extensions. Values that are absent leave no member
 * behind.
 */
import { isRecord } from "@sunvale/config/values/isRecord";
import { XMLParser } from "fast-xml-parser";
import { fromStoredText } from "../../storage/storedText";
import { asList } from "../../values/asList";
import { memberOf } from "../../values/memberOf";
import type { Feed, FeedEntry, MediaGroup } from "../model";

/** An element with children or attributes. An element that holds only text is a plain text. */
type Element = Record<string, unknown>;

/**
 * Attributes get no prefix, so they lie beside child elements in one object. Tag values stay text,
 * which keeps an id such as "007" whole, and media:group is found as group.
 */
const parser = new XMLParser({
  ignoreAttributes: false,
  attributeNamePrefix: "",
  textNodeName: "text",
  removeNSPrefix: true,
  parseTagValue: false,
  htmlEntities: true,
});

/**
 * An element with attributes keeps its words under "text", one without is the string itself. Empty
 * text counts as absent.
 */
function textOf(value: unknown): string | undefined {
  const text = isRecord(value) ? value.text : value;
  return typeof text === "string" && text ? text : undefined;
}

const LINE_END = /<(br|\/(p|div|li|h\d))\b[^>]*>/gi;

/** Texts may contain HTML, of which only the words are shown. */
function wordsOf(value: unknown): string | undefined {
  const text = textOf(value);
  if (!text || memberOf(value, "type") !== "html") return text;
  // The order matters. Line ends become spaces before the other tags vanish, or neighbouring words
  // would join. A "<" that is still left is escaped so that the second parse takes it as text.
  // That parse resolves the entities of the HTML: "1 &lt; 2" becomes "1 < 2".
  const words = text
    .replace(LINE_END, " ")
    .replace(/<\/?[a-z!][^>]*>/gi, "")
    .replace(/\s+/g, " ")
    .replaceAll("<", "&lt;");
  return textOf(parser.parse(`<words>${words}</words>`).words);
}

const withoutAbsent = <Values extends object>(values: Values): Values =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Values;

/** Converts an atom document to a feed. Media groups and items stay as they are written. */
export function parseAtomFeed(xml: string): Feed {
  const { feed }: Element = parser.parse(xml);
  if (!isRecord(feed)) throw new Error("The document holds no atom feed");
  const next = links(feed).find(({ rel }) => rel === "next");
  return withoutAbsent<Feed>({
    ...readEntry(feed),
    next: textOf(next?.href),
    entry: asList(feed.entry).filter(isRecord).map(readEntry),
  });
}

const links = (element: Element) => asList(element.link).filter(isRecord);

function readEntry(element: Element): FeedEntry {
  // The link to the next page is left out, because parseAtomFeed reports it as next.
  const link = links(element).find(({ rel }) => rel !== "next");
  const content = isRecord(element.content) ? element.content : undefined;
  const type = textOf(element.type);
  return withoutAbsent<FeedEntry>({
    id: textOf(element.id),
    title: wordsOf(element.title),
    summary: wordsOf(element.summary) ?? wordsOf(element.subtitle),
    type: type ? { value: type } : undefined,
    content: content && { src: textOf(content.src), type: textOf(content.type) },
    link: link && { href: textOf(link.href), rel: textOf(link.rel) },
    extensions: isRecord(element.extensions) ? readExtensions(element.extensions) : undefined,
    ...(element.group !== undefined && { media_group: asList(element.group).map(readGroup) }),
  });
}

const readExtensions = (extensions: Element) =>
  Object.fromEntries(
    Object.entries(extensions).map(([name, value]) => [
      name,
      typeof value === "string" ? fromStoredText(value) : value,
    ]),
  );

function readGroup(group: unknown): MediaGroup {
  const { type, item }: Element = isRecord(group) ? group : {};
  return {
    type: textOf(type) ?? "",
    media_item: asList(item).map((media) => {
      // An item's address is its text or, failing that, its src attribute. The text is taken out
      // of the attributes so that it does not appear twice.
      const { src, text: _text, ...attributes }: Element = isRecord(media) ? media : {};
      return { ...attributes, src: textOf(media) ?? textOf(src) };
    }),
  };
}
