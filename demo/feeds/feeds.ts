import { CATALOGUE_PATH } from "@sunvale/config/service/feeds";
import { type Answer, json } from "../answer";
import { languageOf } from "../language";
import type { ReceivedRequest } from "../requests";
import type { Feed } from "./entries";
import { MAKERS } from "./makers";

/** The catalogue's paths; apps with an older layout use the second one. */
const FOLDERS = [CATALOGUE_PATH, "/mpx/entertainment/"];

export function feed(request: ReceivedRequest): Answer | undefined {
  const { path, origin, query, context } = request;
  const folder = FOLDERS.find((start) => path.startsWith(start));
  if (!folder) return undefined;
  const language = languageOf(context.languageCode);
  for (const [pattern, make] of MAKERS) {
    const names = namesIn(path.slice(folder.length), pattern);
    const made =
      names && make({ origin, language, query, context }, names[0] ?? "", names[1] ?? "");
    if (made) return json(made.page ? pageOf(made.feed, made.page, request) : made.feed);
  }
  return undefined;
}

/** Returns the parts of a path at the stars of its pattern; undefined when the path does not match. */
function namesIn(path: string, pattern: string): string[] | undefined {
  const parts = path.split("/");
  const expected = pattern.split("/");
  const fits =
    parts.length === expected.length &&
    expected.every((part, index) => part === "*" || part === parts[index]);
  return fits ? parts.filter((_, index) => expected[index] === "*") : undefined;
}

function pageOf(feed: Feed, size: number, { origin, path, query }: ReceivedRequest): Feed {
  const page = Math.max(1, Math.trunc(Number(query.page)) || 1);
  const { ctx: _, ...rest } = query;
  const next = new URLSearchParams({ ...rest, page: `${page + 1}` });
  return {
    ...feed,
    entry: feed.entry.slice((page - 1) * size, page * size),
    ...(page * size < feed.entry.length && { next: `${origin}${path}?${next}` }),
  };
}
