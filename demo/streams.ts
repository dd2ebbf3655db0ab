import { createHash } from "node:crypto";
import { SIGNER_PATH } from "@sunvale/config/service/feeds";
import { type Answer, json } from "./answer";
import { makeEntry } from "./feeds/makers";
import type { ReceivedRequest } from "./requests";
import { hasEnded } from "./signIn/server";

/** The signed address' lifetime in seconds. */
const VALID = 3600;

const now = () => Math.floor(Date.now() / 1000);

const signatureOf = (path: string, expires: unknown) =>
  createHash("sha256").update(`${path} ${expires}`).digest("hex");

export function signed(src: string): string {
  const expires = now() + VALID;
  return `${src}?expires=${expires}&signature=${signatureOf(new URL(src).pathname, expires)}`;
}

/** Returns a signed stream address, also to viewers without a token, but not to those whose token has ended. */
export function signedStream({ origin, path, headers }: ReceivedRequest): Answer | undefined {
  if (!path.startsWith(SIGNER_PATH)) return undefined;
  if (hasEnded(headers.authorization)) return json({ error: "invalid_token" }, 401);
  const id = path.slice(SIGNER_PATH.length);
  const found = makeEntry({ origin, language: "en", query: {}, context: {} }, id, "");
  const src = found?.feed.entry[0]?.content?.src;
  if (!src) return undefined;
  return json({ data: { attributes: { stream_src: signed(src) } } });
}

/** The playlists that entries name; all other files are named in these. */
const FILMS = /^\/media\/(film|live)\/(master|recording)\.m3u8$/;

/** Whether a film is requested without a valid signature. */
export const isUnsigned = ({ path, query }: ReceivedRequest): boolean =>
  FILMS.test(path) &&
  !(Number(query.expires) > now() && query.signature === signatureOf(path, query.expires));
