import { isRecord } from "@sunvale/config/values/isRecord";
import { within } from "@sunvale/foundation/events/timeLimit";
import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues, withSignedStream } from "@sunvale/foundation/pipes/playbackValues";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { withValidToken } from "@sunvale/foundation/pipes/tokenRenewal";
import { asList } from "@sunvale/foundation/values/asList";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { valueAt } from "@sunvale/foundation/values/path";
import { mergeData } from "@sunvale/foundation/values/records";
import { getEntrySource, isOn, type PreloadConfiguration } from "./entrySource";
import { toFailure } from "./failure";
import { logger, naming, streamOf } from "./logger";
import { refreshToken } from "./refreshToken";

interface PreloadOptions {
  entry: FeedEntry;
  config?: PreloadConfiguration | null;
  /** Cancels the requests. */
  signal?: AbortSignal;
}

/**
 * Returns the entry to play: fetched again and signed, as far as the configuration asks for it. Fails when it cannot
 * be fetched.
 */
export async function preload({ entry, config, signal }: PreloadOptions): Promise<FeedEntry> {
  const configuration = { ...config };
  const signer = entry.extensions?.signer_api;
  if (isNotNil(signer)) {
    logger.debug(
      `According API if entry has signer API, signer logic will be force enabled. SignerAPI: ${signer}`,
    );
    configuration.enable_signer_api = true;
  }
  try {
    const fetched = await preloadIfNeeded(entry, configuration, signal);
    const ready = await signIfNeeded(fetched, configuration, signal);
    logger.debug(`preload: Preload successfully finished, ${naming(entry)}`);
    return ready;
  } catch (error) {
    const reason = `message: ${messageOf(error)}, ${naming(entry)}`;
    logger.error(`preload: Preload failed with error, ${reason}`);
    throw error;
  }
}

async function preloadIfNeeded(
  entry: FeedEntry,
  configuration: PreloadConfiguration,
  signal: AbortSignal | undefined,
): Promise<FeedEntry> {
  if (!isOn(configuration.enable_fetch_entry)) return entry;
  const given = getEntrySource(entry, configuration);
  if (!given?.source) {
    const stream = streamOf(entry);
    const found = stream
      ? `, src.content defined in the entry ${stream}`
      : " and content source not exist";
    logger.warning(`preloadIfNeeded: no url to preload${found}, ${naming(entry)}`);
    return entry;
  }
  const request = new RequestBuilder({ entryContext: entry });
  const url = request.setUrl(String(given.source), given.mapping).url;
  const where = `url: ${url}, ${naming(entry)}`;
  try {
    logger.debug(`preloadIfNeeded: calling preload ${where}`);
    const feed = await withValidToken(() => perform(request, signal));
    logger.debug(`preloadIfNeeded: preload finished for ${where}`);
    const entries = asList(memberOf(feed, "entry")).filter(isRecord);
    const [fresh] = entriesFrom(entries.map((each) => ({ ...each, id: each.id ?? entry.id })));
    return fresh ? mergeData(withoutPlaybackValues(entry), withResumeUpdate(fresh, where)) : entry;
  } catch (error) {
    const reason = `for url: ${url}, message: ${messageOf(error)}, ${naming(entry)}`;
    logger.error(`preloadIfNeeded: an error occurred while preloading content, ${reason}`);
    throw error;
  }
}

/** The newer of two resume positions wins, so one from the service needs a date. */
function withResumeUpdate(fresh: FeedEntry, where: string): FeedEntry {
  const { resumeTime, resumeLastUpdate } = fresh.extensions ?? {};
  if (!resumeTime || resumeLastUpdate) return fresh;
  logger.warning(
    `preloadIfNeeded: Preloader returns continue watching resumeTime: ${resumeTime}  but \n            does not return resumeLastUpdate for ${where}, please update the backend`,
  );
  return { ...fresh, extensions: { ...fresh.extensions, resumeLastUpdate: Date.now() } };
}

/** The codes with which a service refuses a token that has ended. */
const REFUSALS = ["401", "403"];

/** Milliseconds. A free film then starts for the viewer as it does for guests. */
const RENEWAL_PATIENCE = 5000;

/** Whose token goes with the request: the viewer's, their renewed one, or none. */
type Signatory = "viewer" | "renewed" | "guest";

/**
 * If signing fails, the entry stays as it is, since it may play all the same. After a refusal the viewer's token is
 * renewed, and the stream signed again. If that does not help, it is signed without a token: guests can play free
 * films, so a viewer must be able to as well.
 */
async function signIfNeeded(
  entry: FeedEntry,
  configuration: PreloadConfiguration,
  signal: AbortSignal | undefined,
  signatory: Signatory = "viewer",
): Promise<FeedEntry> {
  if (!isOn(configuration.enable_signer_api)) return entry;
  const request = new RequestBuilder({
    entryContext: entry,
    ...(signatory === "guest" && { getContext: async () => ({}) }),
  });
  try {
    const given = getEntrySource(entry, { ...configuration, enable_fetch_entry: false });
    if (!given?.source) throw new Error("No source to sign");
    request.setUrl(String(given.source), given.mapping);
    const where = `url: ${request.url}, ${naming(entry)}`;
    logger.debug(`signIfNeeded: calling signing ${where}`);
    const src = valueAt(await perform(request, signal), "data.attributes.stream_src");
    if (typeof src !== "string" || !src) throw new Error("The answer holds no stream");
    logger.debug(`signIfNeeded: preload finished for ${where}`);
    return withSignedStream(entry, src);
  } catch (error) {
    const reason = `message: ${messageOf(error)},for url: ${request.url}, ${naming(entry)}`;
    logger.error(`signIfNeeded: an error occurred while signing content, ${reason}`);
    if (signatory === "guest" || !REFUSALS.includes(String(toFailure(error).code))) return entry;
    const renew = () => within(RENEWAL_PATIENCE, refreshToken(entry)).catch(() => false);
    const isRenewed = signatory === "viewer" && (await renew());
    return signIfNeeded(entry, configuration, signal, isRenewed ? "renewed" : "guest");
  }
}

async function perform(request: RequestBuilder, signal: AbortSignal | undefined): Promise<unknown> {
  request.signal = signal;
  const result = await request.call();
  if (!result) throw new Error("The address cannot be filled from the entry");
  if ("error" in result) throw result.error;
  return result.response;
}
