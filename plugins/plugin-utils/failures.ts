import { messageOf } from "@sunvale/foundation/values/messageOf";
import { valueAt } from "@sunvale/foundation/values/path";

/** An error in the body of a response whose status is a success. */
export class AnsweredError extends Error {
  override readonly name = "AnsweredError";
}

export interface FailureDescription {
  message: string;
  status?: number;
  /** The server's error code, as in "invalid_grant". */
  code?: string;
}

/** The part of a failure that may be logged. A failed request also contains what was sent, tokens included. */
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
