import type { ContextKeyRef } from "./contextKeyAddress";
import { ContextKeysManager } from "./contextKeysManager";
import { toStoredText } from "./storedText";

const REFERENCE = /\{\{.*?\}\}/g;

/** The source of a reference's value: "ctx" in "{{ctx/namespace.key}}" stands for the context keys. */
export const getTypeFromContext = (reference: string): string | undefined =>
  splitReference(reference).type;

/** The path of a reference's value: "namespace.key" in the same example. */
export const getValueFromContext = (reference: string): string | undefined =>
  splitReference(reference).path;

function splitReference(reference: string) {
  const [type, path] = reference.replace(/[{}]/g, "").split("/");
  return path === undefined ? {} : { type: type?.trim(), path };
}

/** Replaces the references in a text by their values. If the text is a single reference, the result is its value. */
export async function getMappedContext(
  value: unknown,
  resolve: (reference: string) => Promise<unknown>,
): Promise<unknown> {
  if (typeof value !== "string") return value;
  const references = value.match(REFERENCE) ?? [];
  const values = await Promise.all(references.map(resolve));
  if (references[0] === value) return values[0];
  return value.replace(REFERENCE, () => toStoredText(values.shift() ?? ""));
}

/** The value of the context key that a reference names. */
export async function getValueFromStorage(reference: string): Promise<unknown> {
  const path = getValueFromContext(reference);
  return path ? ContextKeysManager.instance.getKey(prepareStorageKeys(path)) : null;
}

/**
 * A path consists of a namespace and a key, or only of a key in the default namespace. Anything after a second dot is
 * ignored.
 */
export function prepareStorageKeys(path: string): ContextKeyRef {
  const [namespace = "", key] = path.split(".");
  return key === undefined ? path : { namespace, key };
}
