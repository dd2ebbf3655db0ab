import { toStoredText } from "../storage/storedText";
import { encodeForUrl } from "../values/encodeForUrl";

export interface UrlParts {
  /** Lower case, without ":". */
  scheme: string;
  /** As written, with the port when the address names one that is not the scheme's own. */
  host: string;
  /** From the first "/" on, without query and fragment. */
  path: string;
  query: string;
}

const DEFAULT_PORTS: Record<string, string> = { http: ":80", https: ":443" };

/**
 * Splits an address. The platforms' own parsers differ for schemes such as "pipesv2://", and some find no host in
 * them.
 */
export function splitUrl(url: string): UrlParts | null {
  const match = /^\s*([a-z][a-z\d+.-]*):\/\/([^/?#\\]*)([^?#]*)(?:\?([^#]*))?/i.exec(url);
  if (!match) return null;
  const [, scheme = "", authority = "", path = "", query = ""] = match;
  const name = scheme.toLowerCase();
  const host = authority.slice(authority.lastIndexOf("@") + 1);
  const port = DEFAULT_PORTS[name];
  return {
    scheme: name,
    host: port && host.endsWith(port) ? host.slice(0, -port.length) : host,
    path,
    query,
  };
}

const decode = (text: string) => {
  try {
    return decodeURIComponent(text.replace(/\+/g, " "));
  } catch {
    return text;
  }
};

export function parseQuery(query: string): Record<string, string> {
  const pairs = query.split("&").filter(Boolean);
  return Object.fromEntries(
    pairs.map((pair) => {
      const [name = "", ...value] = pair.split("=");
      return [decode(name), decode(value.join("="))];
    }),
  );
}

/** Encodes "name=value" pairs; null and undefined values are left out. */
export const encodeQuery = (values: Record<string, unknown>): string =>
  Object.entries(values)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([name, value]) => `${encodeForUrl(name)}=${encodeForUrl(toStoredText(value))}`)
    .join("&");

/** The address without the query parameters of these names. */
export function dropUrlParams(names: readonly string[], url: string): string {
  const [, address = url, query, fragment = ""] = /^([^?#]*)\?([^#]*)(#.*)?$/.exec(url) ?? [];
  if (query === undefined) return url;
  const kept = query.split("&").filter((pair) => !names.includes(decode(pair.split("=")[0] ?? "")));
  return `${address}${kept.length > 0 ? `?${kept.join("&")}` : ""}${fragment}`;
}

/** The address for the log, without its query, which may contain access tokens. */
export const withoutQuery = (url: string): string => url.split("?", 1)[0] ?? "";

/** Scheme, host and port. A secret for one server must only be sent to addresses with the same origin. */
export function originOf(url: string): string | undefined {
  const parts = splitUrl(url);
  return parts ? `${parts.scheme}://${parts.host.toLowerCase()}` : undefined;
}

/** Sets query parameters of an address. A parameter that exists already is replaced in its place. */
export function replaceUrlParams(url: string, params: Record<string, unknown>): string {
  const [, address = url, query = "", fragment = ""] =
    /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(url) ?? [];
  const left = new Map(
    Object.entries(params).filter(([, value]) => value !== null && value !== undefined),
  );
  if (left.size === 0) return url;
  const names = new Set(left.keys());
  const kept = query.split("&").flatMap((pair) => {
    const name = decode(pair.split("=")[0] ?? "");
    if (!names.has(name)) return pair || [];
    const value = left.get(name);
    // If a name occurs several times, the first one gets the new value and the others are removed.
    return left.delete(name) ? encodeQuery({ [name]: value }) : [];
  });
  const added = encodeQuery(Object.fromEntries(left));
  const pairs = [...kept, ...(added ? [added] : [])];
  return `${address}${pairs.length > 0 ? `?${pairs.join("&")}` : ""}${fragment}`;
}
