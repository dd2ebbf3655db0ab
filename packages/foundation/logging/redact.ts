import { withoutQuery } from "../http/urls";
import { valueAt } from "../values/path";
import { isSecretName, isTelling, MASK, redactText } from "./secrets";

/** Whole feeds and stores are logged, so the log only gets a part of each. */
const LIMITS = { depth: 8, members: 100, items: 20, characters: 10_000, size: 100_000 };

/**
 * A copy for the log: without secrets, of limited size, and with plain values only, so that it can be converted to
 * JSON.
 */
export function redact(value: unknown): unknown {
  return createVisitor()(value, "");
}

type Visit = (value: unknown, name: string) => unknown;

function createVisitor(): Visit {
  const parents = new Set<object>();
  let size = 0;

  const visit: Visit = (value, name) => {
    size += 10;
    if (size > LIMITS.size) return "[…]";
    if (typeof value === "string") return visitText(value, name);
    if (typeof value === "function") return `[function ${value.name}]`;
    if (typeof value === "bigint" || typeof value === "symbol") return String(value);
    if (typeof value !== "object" || value === null) return value;
    if (parents.has(value)) return "[circular]";
    if (parents.size >= LIMITS.depth) return "[…]";
    parents.add(value);
    try {
      return visitObject(value, name);
    } finally {
      parents.delete(value);
    }
  };

  const visitText = (text: string, name: string) => {
    const start = text.slice(0, LIMITS.characters);
    size += start.length;
    const parsed = start === text && /^\s*[[{]/.test(text) ? parseJson(text) : undefined;
    if (parsed) return JSON.stringify(visit(parsed, name));
    return start === text ? redactText(text) : `${redactText(start)}…`;
  };

  const visitObject = (value: object, name: string) => {
    if ("$$typeof" in value) return "[React element]";
    if (ArrayBuffer.isView(value)) return `[${value.byteLength} bytes]`;
    if (value instanceof Date || value instanceof URL) return redactText(String(value));
    if (value instanceof Set) return visitItems([...value], name);
    if (Array.isArray(value)) return visitItems(value, name);
    if (value instanceof Map) return visitMembers(Object.fromEntries(value), name);
    if (!(value instanceof Error)) return visitMembers(value, name);
    if (value.name === "HttpError") return visitMembers(describeRequest(value));
    const { name: kind, message, stack, cause } = value;
    return {
      ...visitMembers({ ...value, cause }, name),
      ...visitMembers({ kind, message, stack }),
    };
  };

  const visitItems = (items: readonly unknown[], name: string) => {
    const shown = items.slice(0, LIMITS.items).map((item) => visit(item, name));
    return items.length > shown.length ? [...shown, `${items.length - shown.length} more`] : shown;
  };

  const visitMembers = (record: object, parent = "") => {
    const names = Object.keys(record);
    // A header or a stored value, written as a record with its name and its value
    const describedName = Reflect.get(record, "key") ?? Reflect.get(record, "name");
    const describesSecret = typeof describedName === "string" && isSecretName(describedName);
    const shown = names.slice(0, LIMITS.members).map((name) => {
      const isSecret =
        isSecretName(name) ||
        isSecretName(`${parent}.${name}`) ||
        (name === "value" && describesSecret);
      // Feeds are stored under their addresses, which may contain secrets.
      const shownName = /[=%]/.test(name) ? redactText(name) : name;
      return [shownName, readMember(record, name, isSecret)];
    });
    if (names.length > shown.length) shown.push(["…", `${names.length - shown.length} more`]);
    return Object.fromEntries(shown);
  };

  const readMember = (record: object, name: string, isSecret: boolean) => {
    try {
      const value: unknown = Reflect.get(record, name);
      return isSecret && isTelling(value) ? MASK : visit(value, name);
    } catch {
      return "[unreadable]";
    }
  };

  return visit;
}

/** A failed request holds everything that was sent and received, so only a few values are logged. */
const describeRequest = (failure: Error) => ({
  kind: failure.name,
  message: failure.message,
  status: valueAt(failure, "response.status"),
  url: withoutQuery(String(valueAt(failure, "request.url"))),
});

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
