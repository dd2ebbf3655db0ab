import type { PipesEndpoint } from "@sunvale/config/formats";
import { parseQuery, splitUrl, type UrlParts } from "../http/urls";

export type PipesEndpoints = Record<string, PipesEndpoint>;

interface KnownEndpoint extends UrlParts {
  key: string;
  method: string;
  parameters: [string, string][];
}

const known = new WeakMap<PipesEndpoints, KnownEndpoint[]>();

/**
 * Whether a path leads upwards with "..", in any form that browsers and devices read as such: encoded, between
 * backslashes, or with control characters and spaces, which they leave out.
 */
const leadsUpwards = (path: string) =>
  /[/\\](\.|%2e){2}([/\\]|$)/i.test(path.replace(/[^!-\uffff]/g, ""));

/**
 * The key of the endpoint that serves a URL. Requests carry access tokens, so the host must be exactly the one in the
 * key: "https://host.example.evil" is not "https://host.example". A path that leads upwards has no endpoint, since the
 * request would go to another path than the one that is written.
 */
export function findEndpointForUrl(
  url: string,
  endpoints: PipesEndpoints | null | undefined,
  method = "get",
): string | undefined {
  const parts = endpoints && splitUrl(url);
  if (!parts || leadsUpwards(parts.path)) return undefined;
  const path = parts.path || "/";
  const parameters = parseQuery(parts.query);
  return longestFirst(endpoints).find(
    (endpoint) =>
      endpoint.method === method &&
      endpoint.scheme === parts.scheme &&
      endpoint.host.toLowerCase() === parts.host.toLowerCase() &&
      path.startsWith(endpoint.path || "/") &&
      endpoint.parameters.every(([name, value]) => parameters[name] === value),
  )?.key;
}

export { findEndpointForUrl as findEndpointForURL };

function longestFirst(endpoints: PipesEndpoints): KnownEndpoint[] {
  const found = known.get(endpoints);
  if (found) return found;
  const parsed = Object.entries(endpoints).flatMap(([key, { method }]): KnownEndpoint[] => {
    const parts = splitUrl(key);
    return parts
      ? [{ ...parts, key, method, parameters: Object.entries(parseQuery(parts.query)) }]
      : [];
  });
  parsed.sort((left, right) => right.key.length - left.key.length);
  known.set(endpoints, parsed);
  return parsed;
}
