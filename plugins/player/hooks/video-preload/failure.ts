import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";

export interface PreloadFailure {
  code: unknown;
  message: string;
  error: unknown;
}

/** The reason is in the body of the response; it may be missing there. */
export function toFailure(error: unknown): PreloadFailure {
  const read = (path: string) => valueAt(error, path);
  const code = read("code");
  if (code !== undefined && code !== null) return { code, message: messageOf(error), error };
  return {
    code:
      read("response.data.statusCode") ?? read("response.data.status") ?? read("response.status"),
    message: String(
      read("response.data.statusText") ?? read("response.data.message") ?? messageOf(error),
    ),
    error,
  };
}
