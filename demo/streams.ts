import { createHash } from "node:crypto";
import { SIGNER_PATH } from "@sunvale/config/service/feeds";
import { type Answer, json } from "./answer";
import { makeEntry } from "./feeds/makers";
import type { ReceivedRequest } from "./requests";

/** The signed address' lifetime in seconds. */
const VALID = 3600;

/** Returns a signed stream address. The demo service itself does not check the signature. */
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
