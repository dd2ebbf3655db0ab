import { isRecord } from "@sunvale/config/values/isRecord";
import type { HttpMethod } from "@sunvale/foundation/http/constants";
import { createError, isPage } from "@sunvale/foundation/http/failures";
import { httpClient } from "@sunvale/foundation/http/httpClient";
import { entriesFrom } from "@sunvale/foundation/pipes/feedForm";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { withValidToken } from "@sunvale/foundation/pipes/tokenRenewal";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { createUUID } from "@sunvale/foundation/values/uuid";
import { renewTokens } from "../../login/plugin";
import { getNullIfEmpty } from "./places";

/** An event in the format that the service's back ends share. */
interface RemoteEventEnvelope {
  specversion: "1.0";
  datacontenttype: "application/json";
  data: object;
  type: string;
  source: string;
  subject?: string;
  id: string;
  time: string;
}

type EventFacts = Omit<RemoteEventEnvelope, "specversion" | "datacontenttype" | "id">;

export const createEnvelope = ({ time, ...facts }: EventFacts): RemoteEventEnvelope => ({
  specversion: "1.0",
  datacontenttype: "application/json",
  ...facts,
  id: createUUID(),
  time,
});

/** The trimmed text. Fails when it is empty, since the service would refuse the event. */
export function requireText(value: unknown, failure: string): string {
  const text = toStoredText(value ?? "").trim();
  if (!text) throw createError(404, failure);
  return text;
}

const first = (value: unknown): unknown => (Array.isArray(value) ? value[0] : undefined);

/** Identifies this version of the app, as in "sunvale://com.sunvale.tv/versions/7.1.3". */
export async function readAppSource(otherwise: string | null | undefined): Promise<string> {
  const [schemes, bundle, version] = await Promise.all([
    sessionStorage.getItem("urlScheme").then((value) => value ?? localStorage.getItem("urlScheme")),
    sessionStorage.getItem("bundleIdentifier"),
    sessionStorage.getItem("version_name"),
  ]);
  const scheme = first(schemes) || otherwise;
  if (!scheme || !bundle || !version) {
    throw createError(
      404,
      "Error: Can not create client data addSource: Check appUrlScheme, bundleId, appversion. Item(s) not exist",
    );
  }
  return `${scheme}://${bundle}/versions/${version}`;
}

/** The address in a field for a feed; null when it is blank. */
export function sourceOf(field: unknown): string | null {
  const source = isRecord(field) ? field.source : undefined;
  return getNullIfEmpty(source) && String(source);
}

/**
 * Sends an event, with the values that the address' endpoint requires. The event's own members take precedence.
 * `listedFor` is the method for which the service's endpoints list the address.
 */
export async function postEvent(
  url: string,
  event: RemoteEventEnvelope,
  listedFor: HttpMethod,
): Promise<unknown> {
  const { data, params, headers } = await RequestBuilder.build(url, false, listedFor);
  const answer = await httpClient.post(url, { ...data, ...event }, { params, headers });
  if (isPage(answer.data)) throw new Error("A page has answered in the service's place");
  return answer.data;
}

export async function fetchEntries(url: string, signal: AbortSignal): Promise<FeedEntry[]> {
  const { data } = await withValidToken(async () => {
    const { params, headers } = await RequestBuilder.build(url, false, "get");
    return httpClient.get(url, { params, headers, signal });
  }, renewTokens);
  const entries = isRecord(data) ? data.entry : undefined;
  if (!Array.isArray(entries)) throw new Error("The answer holds no list");
  return entriesFrom(entries);
}
