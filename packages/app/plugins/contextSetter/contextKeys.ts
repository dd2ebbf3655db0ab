import { isRecord } from "@sunvale/config/values/isRecord";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";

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

const PLACEHOLDER = /\{\{\s*.*?\s*\}\}/g;

/** The key that a placeholder names behind its slash: "namespace.key", or a key of the default namespace. */
async function readPlaceholder(placeholder: string): Promise<string> {
  const reference = placeholder.replace(/[{}]/g, "").split("/")[1];
  if (!reference) return "";
  const [namespace = "", key] = reference.split(".");
  const value = await ContextKeysManager.instance.getKey(
    key === undefined ? reference : { namespace, key },
  );
  return value === null ? "" : String(value);
}

/** Fills the placeholders of an address from the context keys. */
export async function setUrlCtxValues(url: string): Promise<string> {
  const placeholders = url.match(PLACEHOLDER) ?? [];
  const values = await Promise.all(placeholders.map(readPlaceholder));
  return placeholders.reduce(
    (filled, placeholder, index) => filled.replace(placeholder, () => values[index] ?? ""),
    url,
  );
}
