import { LISTS_PATH } from "@sunvale/config/service/feeds";
import { isRecord } from "@sunvale/config/values/isRecord";
import { type Answer, json } from "./answer";
import { findEntry } from "./feeds/makers";
import { languageOf } from "./language";
import type { ReceivedRequest } from "./requests";
import { hasEnded, type SignIns } from "./signIn/server";

interface Begun {
  resumeTime: number;
  progress: number;
  resumeLastUpdate: number;
  /** True when the film was watched to its end. */
  resumeCompleted?: boolean;
}

interface Viewer {
  /** The films that were begun or watched, by id. */
  begun: Map<string, Begun>;
  favourites: Set<string>;
}

const ENDED = json({ error: "invalid_token" }, 401);

/** Keyed by e-mail address. */
export type Viewers = Map<string, Viewer>;

/** Returns the viewer with this token; unknown tokens get a viewer of their own. */
function viewerOf(viewers: Viewers, token: string, { accessTokens }: SignIns): Viewer {
  const person = accessTokens.get(token) ?? token;
  const viewer = viewers.get(person) ?? { begun: new Map(), favourites: new Set() };
  viewers.set(person, viewer);
  return viewer;
}

/** Stores an event of the app for the viewer whose token it contains. */
function take(event: unknown, viewers: Viewers, signIns: SignIns): Answer {
  const { type, time, data } = isRecord(event) ? event : {};
  if (typeof type !== "string" || !isRecord(data) || !data.userIdentifier) {
    return json({ error: "This is no event" }, 400);
  }
  const token = String(data.userIdentifier);
  if (hasEnded(token)) return ENDED;
  const { begun, favourites } = viewerOf(viewers, token, signIns);
  if (type.endsWith("favorites.added.v1")) favourites.add(String(data.entryId));
  else if (type.endsWith("favorites.removed.v1")) favourites.delete(String(data.entryId));
  else {
    const id = String(data.videoId);
    const resumeLastUpdate = Date.parse(String(time));
    // An event may arrive late, after a newer one from another device.
    if ((begun.get(id)?.resumeLastUpdate ?? 0) > resumeLastUpdate) return json({});
    begun.set(id, {
      resumeTime: Number(data.secondsFromStart),
      progress: Number(data.progress),
      resumeLastUpdate,
      ...(data.status === "COMPLETED" && { resumeCompleted: true }),
    });
  }
  return json({});
}

/** The viewers' lists on the service: begun films and favourites. */
export function viewerLists(
  request: ReceivedRequest,
  viewers: Viewers,
  signIns: SignIns,
): Answer | undefined {
  const { path, method, body, headers, context, origin } = request;
  if (!path.startsWith(LISTS_PATH)) return undefined;
  if (method === "POST") return take(body, viewers, signIns);
  const token = headers.authorization?.replace(/^Bearer\s*/, "");
  if (!token) return json({ error: "Whose list?" }, 401);
  if (hasEnded(token)) return ENDED;
  const { begun, favourites } = viewerOf(viewers, token, signIns);
  const language = languageOf(context.languageCode);
  const find = (id: string) => findEntry({ origin, language, query: {}, context }, id);
  const entry = path.endsWith("begun")
    ? [...begun].flatMap(([id, watched]) => {
        const found = find(id);
        return found ? { ...found, extensions: { ...found.extensions, ...watched } } : [];
      })
    : [...favourites].flatMap((id) => find(id) ?? []);
  return json({ id: path, title: "", type: { value: "feed" }, entry });
}
