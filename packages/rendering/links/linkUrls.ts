import { ownMember } from "@sunvale/config/values/ownMember";
import { deepLinkingLogger as logger } from "@sunvale/foundation/logging/loggers";

export type LinkQuery = Record<string, string | string[] | undefined>;

export interface ParsedLink {
  scheme: string;
  host: string;
  path: string;
  query: LinkQuery;
  fragment: string;
}

const ENTITIES = [
  ["&amp;", "&"],
  ["&gt;", ">"],
  ["&lt;", "<"],
  ["&apos;", "'"],
  ["&quot;", '"'],
] as const;

const unescapeUrl = (url: string) =>
  ENTITIES.reduce((text, [entity, character]) => text.replaceAll(entity, character), url);

/** A text that cannot be decoded is returned unchanged. */
export function decodeUrl(urlString: string): string {
  try {
    return decodeURIComponent(urlString);
  } catch (error) {
    logger.warning({ message: "couldn't decode url", data: { error, urlString } });
    return urlString;
  }
}

/**
 * Decodes an address that is a link's parameter, for links that have it encoded twice. Others may hold encoded values,
 * such as "%26" for an ampersand.
 */
export const decodeAddress = (text: string, decode = decodeUrl): string =>
  /^[a-z][a-z\d+.-]*:\/\//i.test(text) ? text : decode(text);

const PARTS = /^([^:/?#]+):(?:\/\/([^/?#]*))?([^?#]*)(?:\?([^#]*))?(?:#(.*))?$/;

const decodePart = (text: string) => decodeUrl(text.replaceAll("+", " "));

/** Devices' own URLSearchParams cuts values at an equals sign, and fails on a percent sign that encodes nothing. */
function parseQuery(text: string): LinkQuery {
  const query: LinkQuery = {};
  for (const part of text.split("&").filter(Boolean)) {
    const [name = "", ...rest] = part.split("=");
    const [key, value] = [decodePart(name), decodePart(rest.join("="))];
    const known = ownMember(query, key);
    query[key] = known === undefined ? value : [known, value].flat();
  }
  return query;
}

/** Splits a link of the app's own scheme; a repeated key gives a list. */
export function parseUrl(url: string): ParsedLink {
  const [, scheme = "", host = "", path = "", query = "", fragment = ""] =
    PARTS.exec(unescapeUrl(url)) ?? [];
  const parsed = parseQuery(query);
  const source = parsed.data_source;
  if (typeof source === "string" && source) parsed.data_source = decodeAddress(source);
  return { scheme, host: host.toLowerCase(), path, query: parsed, fragment };
}

/** The query's value for a key; of a repeated one, the first. */
export const first = (value: string | string[] | undefined): string | undefined =>
  (Array.isArray(value) ? value[0] : value) || undefined;

export const isInternalUrl = (url: string) => Boolean(first(parseUrl(url).query.isInternalLink));
