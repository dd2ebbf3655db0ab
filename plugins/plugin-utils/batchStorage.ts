import { isRecord } from "@sunvale/config/values/isRecord";
import { createQueue } from "@sunvale/foundation/events/queue";
import { logger } from "@sunvale/foundation/logging/loggers";
import { DEFAULT_NAMESPACE } from "@sunvale/foundation/storage/keyValueStorage";
import { localStorage, storeOrFail } from "@sunvale/foundation/storage/storage";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";

export type ValuesByNamespace = Record<string, Record<string, unknown>>;
export type KeysByNamespace = Record<string, string[]>;

/** Where the keys that were saved together are recorded, so that they can be removed together. */
interface Ownership {
  ownershipKey?: string;
  ownershipNamespace?: string;
}

/** Returns false when there is nothing to save. Empty values are left out. */
export async function batchSaveToLocalStorage(
  values: ValuesByNamespace | null | undefined,
): Promise<false | undefined> {
  if (!values || isEmpty(values)) return false;
  for (const [namespace, items] of Object.entries(values)) {
    for (const [key, value] of Object.entries(items)) {
      if (!isEmpty(value)) await storeOrFail(key, value, namespace);
    }
  }
}

export async function batchRemoveFromLocalStorage(keys: KeysByNamespace): Promise<void> {
  for (const [namespace, names] of Object.entries(keys)) {
    for (const name of names) await localStorage.removeItem(name, namespace);
  }
}

export async function batchRemoveAllFromNamespace(namespace: string): Promise<void> {
  const items = await localStorage.getAllItems(namespace);
  await batchRemoveFromLocalStorage({ [namespace]: Object.keys(items) });
}

/** Operations change a record one after the other: a key missing from it would never be removed. */
const inTurn = createQueue();

export const batchSaveOwnedValues = ({
  storageValues,
  ...ownership
}: Ownership & { storageValues: ValuesByNamespace }): Promise<void> =>
  inTurn(async () => {
    const owned = await readOwnedKeys(ownership);
    for (const [namespace, items] of Object.entries(storageValues)) {
      const known = owned.get(namespace) ?? [];
      owned.set(namespace, [...new Set([...known, ...Object.keys(items)])]);
    }
    // The record comes first: a value that it lacks would never be removed if the app ended now, and a browser would
    // not recognise it as a part of the sign-in.
    await writeOwnedKeys(ownership, owned);
    await batchSaveToLocalStorage(storageValues);
  });

export const batchRemoveOwnedValues = ({
  storageValues,
  ...ownership
}: Ownership & { storageValues: KeysByNamespace }): Promise<void> =>
  inTurn(() => removeOwnedValues(storageValues, ownership));

/** Saves values in the namespace that also contains their record. */
export const batchSaveOwnedNamespaceValues = ({
  dataForNamespaces,
  ownershipNamespace = DEFAULT_NAMESPACE,
  ...ownership
}: Ownership & { dataForNamespaces: Record<string, unknown> }): Promise<void> =>
  batchSaveOwnedValues({
    storageValues: { [ownershipNamespace]: dataForNamespaces },
    ownershipNamespace,
    ...ownership,
  });

/** Removes everything that a record lists, and the record. */
export const batchRemoveOwnedNamespaceKeys = (ownership: Ownership): Promise<void> =>
  inTurn(async () => {
    const owned = await readOwnedKeys(ownership);
    if (owned.size > 0) await removeOwnedValues(Object.fromEntries(owned), ownership);
  });

async function removeOwnedValues(keys: KeysByNamespace, ownership: Ownership): Promise<void> {
  await batchRemoveFromLocalStorage(keys);
  const owned = await readOwnedKeys(ownership);
  for (const [namespace, names] of Object.entries(keys)) {
    const left = owned.get(namespace)?.filter((name) => !names.includes(name)) ?? [];
    if (left.length > 0) owned.set(namespace, left);
    else owned.delete(namespace);
  }
  if (owned.size > 0) await writeOwnedKeys(ownership, owned);
  else await localStorage.removeItem(...addressOf(ownership));
}

type OwnedKeys = Map<string, string[]>;

const addressOf = ({ ownershipKey = "owned_keys", ownershipNamespace }: Ownership) =>
  [ownershipKey, ownershipNamespace || DEFAULT_NAMESPACE] as const;

async function readOwnedKeys(ownership: Ownership): Promise<OwnedKeys> {
  const [key, namespace] = addressOf(ownership);
  const stored = await localStorage.getItem(key, namespace);
  if (isEmpty(stored)) return new Map();
  if (isRecord(stored)) {
    const lists = Object.entries(stored).filter((entry): entry is [string, unknown[]] =>
      Array.isArray(entry[1]),
    );
    return new Map(lists.map(([name, keys]) => [name, keys.map(String)]));
  }
  logger.warning({ message: "A record of owned keys cannot be read", data: { key, namespace } });
  return new Map();
}

async function writeOwnedKeys(ownership: Ownership, owned: OwnedKeys): Promise<void> {
  const [key, namespace] = addressOf(ownership);
  await storeOrFail(key, Object.fromEntries(owned), namespace);
}
