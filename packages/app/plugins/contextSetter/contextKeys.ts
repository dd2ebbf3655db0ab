import { isRecord } from "@sunvale/config/values/isRecord";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import {
  getMappedContext,
  getValueFromStorage,
} from "@sunvale/foundation/storage/contextReferences";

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

/** Fills the placeholders of an address from the context keys. */
export const setUrlCtxValues = async (url: string): Promise<string> =>
  String((await getMappedContext(url, getValueFromStorage)) ?? "");
