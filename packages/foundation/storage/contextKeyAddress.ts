import { DEFAULT_NAMESPACE } from "./keyValueStorage";

export interface KeyAddress {
  namespace: string;
  key: string;
}

/** Where a context key lies: a record, or a text as in "kiteframe-login-flow.access_token". */
export type ContextKeyRef = string | KeyAddress;

/** Splits a text at its last dot; one without a dot lies in the default namespace. */
export function getNamespaceAndKey(address: ContextKeyRef): KeyAddress {
  if (typeof address !== "string") return address;
  const dot = address.lastIndexOf(".");
  return dot < 0
    ? { namespace: DEFAULT_NAMESPACE, key: address }
    : { namespace: address.slice(0, dot), key: address.slice(dot + 1) };
}

/** Addresses also come from configuration, so nothing is taken for granted. */
export function keyIsValid(address: unknown): address is KeyAddress {
  const { namespace, key }: { namespace?: unknown; key?: unknown } = Object(address);
  return isFilled(namespace) && isFilled(key);
}

const isFilled = (value: unknown) => typeof value === "string" && value !== "";

export const buildNamespaceKey = (key: string, namespace: string): string => `${namespace}.${key}`;
