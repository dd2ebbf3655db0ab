/*
 * Turns anything thrown into one code, one message and the original error, so that callers can
 * tell a refusal from other failures.
 */
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";

export interface PreloadFailure {
  code: unknown;
  message: string;
  error: unknown;
}

/** The service's own words for the reason. */
export const reasonOf = (error: unknown): unknown =>
  valueAt(error, "response.data.statusText") ?? valueAt(error, "response.data.message");

export function toFailure(error: unknown): PreloadFailure {
  const read = (path: string) => valueAt(error, path);
  const code = read("code");
  // A code of its own wins, even 0; otherwise the body's code goes before the HTTP status, so
  // "451" beats 400.
  if (code !== undefined && code !== null) return { code, message: messageOf(error), error };
  return {
    code:
      read("response.data.statusCode") ?? read("response.data.status") ?? read("response.status"),
    message: String(reasonOf(error) ?? messageOf(error)),
    error,
  };
}
