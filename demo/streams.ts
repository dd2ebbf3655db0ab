import { createHash } from "node:crypto";
import { SIGNER_PATH } from "@sunvale/config/service/feeds";
import { type Answer, json } from "./answer";
import { makeEntry } from "./feeds/makers";
import type { ReceivedRequest } from "./requests";

/** Seconds for which a signed address is meant. */
const VALID = 3600;

/** The address of something to play, signed: the service itself does not ask for the signature. */
export function signedStream({ origin, path }: ReceivedRequest): Answer | undefined {
  if (!path.startsWith(SIGNER_PATH)) return undefined;
  const id = path.slice(SIGNER_PATH.length);
  const found = makeEntry({ origin, language: "en", query: {}, context: {} }, id, "");
  const src = found?.feed.entry[0]?.content?.src;
  if (!src) return undefined;
  const expires = Math.floor(Date.now() / 1000) + VALID;
  const signature = createHash("sha256").update(`${src} ${expires}`).digest("hex");
  const stream_src = `${src}?expires=${expires}&signature=${signature}`;
  return json({ data: { attributes: { stream_src } } });
}
