import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";

/** A server may refuse in an answer whose status says that all is well. */
export class AnsweredError extends Error {
  override readonly name = "AnsweredError";
}

export interface FailureDescription {
  message: string;
  /** The status of an answer that tells of an error. */
  status?: number;
  /** The server's own word for what is wrong, as in "invalid_grant". */
  code?: string;
}

/** What may be logged of a failure: that of a request also holds what was sent, tokens included. */
export function describeError(error: unknown): FailureDescription {
  const message = messageOf(error);
  const status = valueAt(error, "response.status");
  const code = error instanceof AnsweredError ? message : valueAt(error, "response.data.error");
  return {
    message,
    ...(typeof status === "number" && { status }),
    ...(typeof code === "string" && { code }),
  };
}
