import { DEFAULT_NAMESPACE } from "./keyValueStorage";
import { asStoredText } from "./storedText";

export interface KeyAddress {
  namespace: string;
  key: string;
}

/** The address of a context key: a record, or a text such as "kiteframe-login-flow.access_token". */
export type ContextKeyRef = string | KeyAddress;

/** Splits a text at its last dot. A text without a dot is a key in the default namespace. */
export function getNamespaceAndKey(address: ContextKeyRef): KeyAddress {
  if (typeof address !== "string") return address;
  const dot = address.lastIndexOf(".");
  return dot < 0
    ? { namespace: DEFAULT_NAMESPACE, key: address }
    : { namespace: address.slice(0, dot), key: address.slice(dot + 1) };
}

/** Addresses may come from configuration, so they are checked. They may contain numbers. */
export function keyIsValid(address: unknown): boolean {
  const { namespace, key }: { namespace?: unknown; key?: unknown } = Object(address);
  return asStoredText(namespace) !== undefined && asStoredText(key) !== undefined;
}

export const buildNamespaceKey = (key: string, namespace: string): string => `${namespace}.${key}`;
