import { isRecord } from "@sunvale/config/values/isRecord";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import {
  getMappedContext,
  getValueFromStorage,
} from "@sunvale/foundation/storage/contextReferences";
import { toStoredText } from "@sunvale/foundation/storage/storedText";
import { encodeOnce } from "@sunvale/foundation/values/encodeForUrl";

/** Writes a record of namespaces, each with its keys and values, for the session. */
export async function setExtraContextKeys(record: unknown): Promise<void> {
  if (!isRecord(record)) return;
  const keys = Object.entries(record).flatMap(([namespace, values]) =>
    isRecord(values)
      ? Object.entries(values).map(([key, value]) => ({ key: { namespace, key }, value }))
      : [],
  );
  await Promise.all(keys.map((each) => ContextKeysManager.instance.setKey(each)));
}

/**
 * Fills the placeholders of an address from the context keys. The values of its parameters are encoded: a viewer's name
 * may hold "&" or "+".
 */
export async function setUrlCtxValues(url: string): Promise<string> {
  // Each second part is a parameter with its value.
  const parts = url
    .split(/([?&][^=&#]*=[^&#]*)/)
    .map((part, index) => getMappedContext(part, index % 2 ? readEncoded : getValueFromStorage));
  return (await Promise.all(parts)).map((part) => toStoredText(part ?? "")).join("");
}

const readEncoded = async (reference: string) =>
  encodeOnce(toStoredText((await getValueFromStorage(reference)) ?? ""));
