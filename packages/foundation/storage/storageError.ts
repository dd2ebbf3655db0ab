import { messageOf } from "../values/messageOf";

type Operation = "reading" | "writing" | "removing" | "listing";
export type StorageOperation = Operation | `${Operation} the keychain item`;

export class StorageError extends Error {
  override readonly name = "StorageError";

  constructor(
    readonly storageName: string,
    readonly operation: StorageOperation,
    readonly namespace: string,
    /** Null if the whole namespace was requested. */
    readonly key: string | null,
    cause: unknown,
  ) {
    const place = key === null ? namespace : `${namespace}.${key}`;
    const reason = messageOf(cause);
    super(`${storageName}: ${operation} "${place}" failed: ${reason}`, { cause });
  }
}
