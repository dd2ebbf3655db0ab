import type { ContextKeyRef } from "./contextKeyAddress";
import { ContextKeysManager } from "./contextKeysManager";

const REFERENCE = /\{\{.*?\}\}/g;

/** Who knows the value of a reference: "ctx" in "{{ctx/namespace.key}}", which stands for the context keys. */
export const getTypeFromContext = (reference: string): string | undefined =>
  splitReference(reference).type;

/** Where the value lies: "namespace.key" in the same reference. */
export const getValueFromContext = (reference: string): string | undefined =>
  splitReference(reference).path;

function splitReference(reference: string) {
  const [type, path] = reference.replace(/[{}]/g, "").split("/");
  return path === undefined ? {} : { type: type?.trim(), path };
}

/** A text with what its references stand for in their places; a reference alone becomes its value. */
export async function getMappedContext(
  value: unknown,
  resolve: (reference: string) => Promise<unknown>,
): Promise<unknown> {
  if (typeof value !== "string") return value;
  const references = value.match(REFERENCE) ?? [];
  const values = await Promise.all(references.map(resolve));
  if (references[0] === value) return values[0];
  return value.replace(REFERENCE, () => String(values.shift() ?? ""));
}

/** The value of the context key that a reference names. */
export async function getValueFromStorage(reference: string): Promise<unknown> {
  const path = getValueFromContext(reference);
  return path ? ContextKeysManager.instance.getKey(prepareStorageKeys(path)) : null;
}

/** A path names a namespace and a key, or a key of the default namespace; what follows a second dot is left out. */
export function prepareStorageKeys(path: string): ContextKeyRef {
  const [namespace = "", key] = path.split(".");
  return key === undefined ? path : { namespace, key };
}
